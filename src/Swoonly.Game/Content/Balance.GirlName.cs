namespace Swoonly.Game;

public static partial class Balance
{
    /// <summary>The cast.</summary>
    public enum GirlName
    {
        Unknown = -1,
        Dadive = 0, Doz, Quill, Elle, Velvora, Iro, Bonnibel, Zerad, Fumi, Bearverly, Rudi, Alpha, Pamu, Luna, Eva, Karma, Sutra, DarkOne, VEzara, Zovir,
        Jelle, Quillzone, Bonchovy, Spectrum, Vaviduvev, Odango, Shibuki, Sirina, Revuvi, Vellatrix, Vedova, Roxxy, Tessa, Claudia, Rosa, Juliet, Dorov, Ruri, Generica, Suzu,
        Lustat, Sawyer, Dodizez, Esper, Renee, Mallory, Lake, Brie, Didad, Riraz, Cassia, Yuki, Nova, Marybelle, Babybelle, Pepper, Amelia, Kira, MissDesiree, Nightingale,
        Grace, Desdemona, Abby, Shelly, Honey, Karyn, Myro, Aurora, RerodiVevore, Willow, Loola, Mortha, Sephia, Liz, Polly, Kyoko, Sofia, Pamulzebub, Caitlin, Gwen,
        Sugar, Penny, Lydia, Moonbeam, Vodi, Nixie, LingLing, Dakota, Zugorra,

        // The same three on the phone, before one meets them.
        ReneePF = 1000, NovaPF = 1001, MalloryPF = 1002,

        /// <summary>The guide's voice in introductions.</summary>
        VezaraIntro = 2000,

        /// <summary>The guide's name in the girl sheet.</summary>
        RUravizuru = VEzara,
    }

    /// <summary>Her number in the sheets of the main game. A season numbers its girls anew.</summary>
    public static short MainId(this GirlName girl) => (short)(girl + 1);
}
