namespace Swoonly.Game;

// What the game reports. The members are named as the relay reads them and travel in this order.

public sealed record AchievementUnlockedEventPayload(string achievement_id);

public sealed record AdViewEventPayload(string ad_format, string placement, string? placement_detail, string universe_id);

public sealed record GirlProgressEventPayload(int girl_id, int girl_level, string universe_id,
    string requirements_status_1, string requirements_status_2, string requirements_status_3, string requirements_status_4);

public sealed record LteUpdateEventPayload(int lte_id, bool lte_type, int lte_progress, int lte_misses);

public sealed record PhoneFlingUpdateEventPayload(int girl_id, int message_id);

public sealed record PlayerStateEventPayload
{
    public required double coin_balance { get; init; }
    public required int diamonds_balance { get; init; }
    public required int time_blocks_date { get; init; }
    public required int time_blocks_lte { get; init; }
    public required int time_blocks_work { get; init; }
    public required int time_blocks_hobby { get; init; }
    public required int time_blocks_free { get; init; }

    /// <summary>By girl; -1 is not met.</summary>
    public required int[] girls_level { get; init; }
    public required int[] texts_level { get; init; }
    public required int[] jobs_level { get; init; }
    public required int[] hobbies_level { get; init; }

    /// <summary>The event and its count; null between two events.</summary>
    public required int[]? lte_tokens { get; init; }
    public required int[]? lte_dailies { get; init; }
    public required float reset_boost { get; init; }
    public required float reset_unclaimed_bonus { get; init; }
    public required int speed_boost { get; init; }
    public required int ad_boost { get; init; }
    public required string universe_id { get; init; }
    public required string[] unlocked_dlcs { get; init; }
    public required float music_volume { get; init; }
    public required float sfx_volume { get; init; }
    public required float voice_volume { get; init; }
    public required int achievement_count { get; init; }
    public required int[] girls_unlocked { get; init; }
    public required int[] girl_outfits { get; init; }
    public required int[] pinups { get; init; }
}

/// <param name="duration">Milliseconds since the placement's last report.</param>
public sealed record PromotionActionEventPayload(string placement_id, string placement_type, string offer_id, string ad_id, string action, int duration, string source);

public sealed record ResourceChangeEventPayload(string resource, string item_type, string item_id, string amount, string balance, string universe_id, string? page_view_id, string item_subtype);

public sealed record ShopItemClickEventPayload(string item_id, int item_page_position, string? page_view_id, string universe_id);

public sealed record ShopPageOpenEventPayload(string page_id, string content_arrangement, string? page_view_id, string universe_id);

public sealed record SoftResetEventPayload(float additional_reset_boost);

public sealed record TimeBlockUpdateEventPayload(int time_blocks_free, string[] time_block_allocation, string location_id, int type_of_change);

public sealed record TutorialEventPayload(int step_number, string step_name);
