namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    KorvaneResponse RedeemCoupon(Call call)
    {
        var code = (call.Read<RedeemCouponRequest>().CouponCode ?? "").Trim().ToLowerInvariant();
        if (content.Coupons.Find(c => c.Code == code) is not { } coupon || coupon.Until < Now.Date) return Refuse(KorvaneError.InvalidCoupon);
        if (call.Account.UsedCoupons.Contains(code)) return Refuse(KorvaneError.CouponAlreadyUsed);
        call.Account.UsedCoupons.Add(code);
        foreach (var item in coupon.Items) Hand(call.Account, item.ItemId!, Math.Max(1, item.Quantity));
        return Done();
    }
}
