namespace Swoonly.Game;

/// <summary>Names of the powers of a thousand, from 10^3 on, in every language. Long scales alternate their endings.</summary>
static class ScaleNames
{
    public static readonly string[] shortScalePrefixesEnglish =
    [
        "Thousand", "Million", "Billion", "Trillion", "Quadrillion", "Quintillion", "Sextillion", "Septillion", "Octillion", "Nonillion", "Decillion", "Undecillion",
        "Duodecillion", "Tredecillion", "Quattuordecillion", "Quindecillion", "Sexdecillion", "Septendecillion", "Octodecillion", "Novemdecillion", "Vigintillion",
        "Unvigintillion", "Duovigintillion", "Trevigintillion", "Quattuorvigintillion", "Quinvigintillion", "Sexvigintillion", "Septenvigintillion", "Octovigintillion",
        "Novemvigintillion", "Trigintillion", "Untrigintillion", "Duotrigintillion", "Tretrigintillion", "Quattuortrigintillion", "Quintrigintillion", "Sextrigintillion",
        "Septentrigintillion", "Octotrigintillion", "Novemtrigintillion", "Quadragintillion",
    ];

    public static readonly string[] shortScalePrefixesEnglishShort =
    [
        "k", "M", "B", "T", "Q", "Qu", "S", "Se", "Oc", "No", "De", "Un", "Du", "Tr", "Qua", "Qui", "Sed", "Sep", "Oct", "Nov", "Vig", "Unv", "Duo", "Tre", "Quat",
        "Quin", "Ses", "Sept", "Octov", "Novemv", "Tri", "Unt", "Duot", "Tres", "Quatt", "Quinq", "Sestrig", "Septent", "Octotri", "Noventri", "Quadrag",
    ];

    public static readonly string[] longScalePrefixesFrench =
    [
        "Mille", "Million", "Milliard", "Billion", "Billiard", "Trillion", "Trilliard", "Quadrillion", "Quadrilliard", "Quintillion", "Quintilliard", "Sextillion",
        "Sextilliard", "Septillion", "Septilliard", "Octillion", "Octilliard", "Nonillion", "Nonilliard", "Décillion", "Décilliard", "Undécillion", "Undécilliard",
        "Duodécillion", "Duodécilliard", "Tredécillion", "Tredécilliard", "Quattuordécillion", "Quattuordécilliard", "Quindécillion", "Quindécilliard", "Sexdécillion",
        "Sexdécilliard", "Septendécillion", "Septendécilliard", "Octodécillion", "Octodécilliard", "Novemdécillion", "Novemdécilliard", "Vigintillion", "Vigintilliard",
    ];

    public static readonly string[] longScalePrefixesFrenchShort =
    [
        "k", "M", "Md", "Bn", "Bd", "Tn", "Td", "Qn", "Qd", "Qt", "Qd", "Sx", "Sd", "Sp", "Sd", "Oc", "Od", "Nn", "Nd", "Dc", "Dd", "Unc", "Und", "Ddc", "Ddd", "Tdc",
        "Tdd", "Qtc", "Qtd", "Qdc", "Qdd", "Sxc", "Sxd", "Spc", "Spd", "Occ", "Ocd", "Nmc", "Nmd", "Vg", "Vd",
    ];

    public static readonly string[] longScalePrefixesGerman =
    [
        "Tausend", "Million", "Milliarde", "Billion", "Billiarde", "Trillion", "Trilliarde", "Quadrillion", "Quadrilliarde", "Quintillion", "Quintilliarde", "Sextillion",
        "Sextilliarde", "Septillion", "Septilliarde", "Oktillion", "Oktilliarde", "Nonillion", "Nonilliarde", "Dezillion", "Dezilliarde", "Undezillion", "Undezilliarde",
        "Duodezillion", "Duodezilliarde", "Tredezillion", "Tredezilliarde", "Quattuordezillion", "Quattuordezilliarde", "Quindezillion", "Quindezilliarde",
        "Sexdezillion", "Sexdezilliarde", "Septendezillion", "Septendezilliarde", "Oktodezillion", "Oktodezilliarde", "Novemdezillion", "Novemdezilliarde",
        "Vigintillion", "Vigintilliarde",
    ];

    public static readonly string[] longScalePrefixesGermanShort =
    [
        "k", "Mio", "Mrd", "Bio", "Bil", "Tri", "Tril", "Quad", "Quadri", "Quin", "Quinti", "Sex", "Sexi", "Sep", "Sepi", "Okt", "Okti", "Non", "Noni", "Dez", "Dezi",
        "Unde", "Undz", "Duo", "Duod", "Tre", "Tred", "Quat", "Quati", "Quin", "Quini", "Sexd", "Sexdi", "Septd", "Septi", "Oktd", "Oktdi", "Novd", "Novdi", "Vig",
        "Vigi",
    ];

    public static readonly string[] longScalePrefixesSpanish =
    [
        "Mil", "Millón", "Mil millones", "Billón", "Billiard", "Trillón", "Trilliard", "Cuatrillón", "Cuatrilliard", "Quintillón", "Quintilliard", "Sextillón",
        "Sextilliard", "Séptillón", "Séptilliard", "Octillón", "Octilliard", "Nonillón", "Nonilliard", "Decillón", "Decilliard", "Undecillón", "Undecilliard",
        "Duodécillón", "Duodécilliard", "Tredécillón", "Tredécilliard", "Cuatrédécillón", "Cuatrédécilliard", "Quindécillón", "Quindécilliard", "Sexdécillón",
        "Sexdécilliard", "Séptendécillón", "Séptendécilliard", "Octodécillón", "Octodécilliard", "Novéndécillón", "Novéndécilliard", "Vigintillón", "Vigintilliard",
    ];

    public static readonly string[] longScalePrefixesSpanishShort =
    [
        "mil", "M", "mil M", "B", "Bil", "Tri", "Tril", "Cuad", "Cuadr", "Qui", "Quin", "Sex", "Sexi", "Sep", "Sept", "Oct", "Octi", "Non", "Non", "Dec", "Deci", "Und",
        "Unde", "Duo", "Duod", "Tre", "Tred", "Cuad", "Cuad", "Qui", "Quin", "Sexd", "Sexdi", "Septd", "Septi", "Octd", "Octi", "Novd", "Novdi", "Vig", "Vigi",
    ];

    public static readonly string[] longScalePrefixesItalian =
    [
        "Mille", "Milione", "Miliardo", "Billion", "Biliardo", "Trillion", "Trilliardo", "Quadrillion", "Quadrilliardo", "Quintillion", "Quintilliardo", "Sextillion",
        "Sextilliardo", "Septillion", "Septilliardo", "Octillion", "Octilliardo", "Nonillion", "Nonilliardo", "Decillion", "Decilliardo", "Undecillion", "Undecilliardo",
        "Duodecillion", "Duodecilliardo", "Tredecillion", "Tredecilliardo", "Quattuordecillion", "Quattuordecilliardo", "Quindecillion", "Quindecilliardo",
        "Sexdecillion", "Sexdecilliardo", "Septendecillion", "Septendecilliardo", "Octodecillion", "Octodecilliardo", "Novemdecillion", "Novemdecilliardo",
        "Vigintillion", "Vigintilliardo",
    ];

    public static readonly string[] longScalePrefixesItalianShort =
    [
        "k", "Mln", "Mrd", "Bln", "Bil", "Tri", "Tril", "Quad", "Quadri", "Qui", "Quin", "Sext", "Sexti", "Set", "Setti", "Oct", "Octi", "Non", "Noni", "Dec", "Deci",
        "Und", "Unde", "Dod", "Dodo", "Tre", "Tred", "Quad", "Quadi", "Qui", "Quin", "Sexd", "Sexdi", "Setd", "Setdi", "Octd", "Octdi", "Novd", "Novdi", "Vig", "Vigi",
    ];

    public static readonly string[] longScalePrefixesPolish =
    [
        "Tysiąc", "Milion", "Miliard", "Bilion", "Biliard", "Trylion", "Tryliard", "Kwadrylion", "Kwadryliard", "Kwantylion", "Kwantyliard", "Sekstylion", "Sekstyliard",
        "Septylion", "Septyliard", "Oktylion", "Oktiard", "Nonylion", "Nonyliard", "Dekylion", "Dekyliard", "Undekylion", "Undekyliard", "Dodekylion", "Dodekyliard",
        "Trydecyklion", "Trydecyliard", "Kwaterdekylion", "Kwaterdekiliard", "Kwendekylion", "Kwendekyliard", "Sekstendekylion", "Sekstendekyliard", "Septendekylion",
        "Septendekyliard", "Oktodekylion", "Oktodekyliard", "Nowemdekylion", "Nowemdekyliard", "Wigintylion", "Wigintyliard",
    ];

    public static readonly string[] longScalePrefixesPolishShort =
    [
        "tys.", "mln", "mld", "bln", "bld", "trl.", "trd.", "kwd.", "kwd.", "kwt.", "kwd.", "sxt.", "sxd.", "spt.", "spd.", "okt.", "okd.", "non.", "nod.", "dek.", "dd.",
        "und.", "udd.", "dod.", "dod.", "trd.", "trd.", "kwd.", "kwd.", "kwd.", "kwd.", "sxd.", "sxd.", "spt.", "spd.", "okt.", "okd.", "now.", "nowd.", "wig.", "wigd.",
    ];

    public static readonly string[] longScalePrefixesPortuguese =
    [
        "Mil", "Milhão", "Mil Milhões", "Bilhão", "Bilião", "Trilhão", "Trilião", "Quadrilhão", "Quadrilião", "Quintilhão", "Quintilião", "Sextilhão", "Sextilião",
        "Septilhão", "Septilião", "Oitilhão", "Oitilião", "Nonilhão", "Nonilião", "Dezilhão", "Dezilião", "Undecilhão", "Undecilião", "Duodecilhão", "Duodecião",
        "Tredecilhão", "Tredecilião", "Quattuordecilhão", "Quattuordecilião", "Quindecilhão", "Quindecilião", "Sexdecilhão", "Sexdecilião", "Septendecilhão",
        "Septendecilião", "Octodecilhão", "Octodecião", "Novemdecilhão", "Novemdecião", "Vigintilhão", "Vigintilião",
    ];

    public static readonly string[] longScalePrefixesPortugueseShort =
    [
        "mil", "M", "mM", "Bi", "Bli", "Tri", "Tril", "Quad", "Quadi", "Qui", "Quin", "Sex", "Sext", "Sep", "Sept", "Oit", "Okt", "Non", "Noni", "Dez", "Dezi", "Und",
        "Unde", "Duod", "Duo", "Tre", "Tred", "Quat", "Quati", "Qdc", "Qdci", "Sexd", "Sexdi", "Septd", "Septi", "Octd", "Okt", "Novd", "Nov", "Vig", "Vigi",
    ];

    public static readonly string[] longScalePrefixesMexicanSpanish =
    [
        "Mil", "Millón", "Mil millones", "Billón", "Billardo", "Trillón", "Trillardo", "Cuatrillón", "Cuatrillardo", "Quintillón", "Quintillardo", "Sextillón",
        "Sextillardo", "Septillón", "Septillardo", "Octillón", "Octillardo", "Nonillón", "Nonillardo", "Decillón", "Decillardo", "Undecillón", "Undecillardo",
        "Duodécillón", "Duodécillardo", "Tredécillón", "Tredécillardo", "Cuadrédécillón", "Cuadrédécillardo", "Quindécillón", "Quindécillardo", "Sexdécillón",
        "Sexdécillardo", "Septéndécillón", "Septéndécillardo", "Octodécillón", "Octodécillardo", "Novemdécillón", "Novemdécillardo", "Vigentillón", "Vigentillardo",
    ];

    public static readonly string[] longScalePrefixesMexicanSpanishShort =
    [
        "k", "M", "mil M", "B", "Bd", "T", "Td", "Q", "Qd", "Qu", "Qd", "S", "Sd", "Sp", "Sd", "O", "Od", "N", "Nd", "D", "Dd", "Un", "Und", "Duo", "Duod", "Tre", "Tred",
        "Quat", "Qd", "Qd", "Qd", "Qd", "Sxd", "Sxdi", "Spd", "Spdi", "Okt", "Oktd", "Nov", "Novd", "Vig", "Vigd",
    ];

    public static readonly string[] longScalePrefixesRussian =
    [
        "Тысяча", "Миллион", "Миллиард", "Триллион", "Триллиард", "Квадриллион", "Квадриллиард", "Квинтиллион", "Квинтиллиард", "Секстиллион", "Секстиллиард",
        "Септиллион", "Септиллиард", "Октиллион", "Октиллиард", "Нониллён", "Нониллиард", "Дециллон", "Дециллиард", "Ундециллон", "Ундециллиард", "Дуодециллон",
        "Дуодециллиард", "Тредециллон", "Тредециллиард", "Кватуордециллон", "Кватуордециллиард", "Квиндециллон", "Квиндециллиард", "Секстендециллон", "Секстендециллиард",
        "Септендециллон", "Септендециллиард", "Октоцендециллон", "Октоцендециллиард", "Новомдециллон", "Новомдециллиард", "Вигинтиллион", "Вигинтиллиард",
    ];

    public static readonly string[] longScalePrefixesRussianShort =
    [
        "тыс.", "млн", "млрд", "трлн", "трлрд", "квд", "кврд", "квт", "кврд", "квн", "кврд", "секст", "секстрд", "септ", "септр", "окт", "октр", "нн", "нрд", "дец",
        "децрд", "унд", "ундрд", "дуд", "дудрд", "тр", "трд", "квт", "кврд", "квн", "кврд", "сект", "сектрд", "септд", "септр", "октд", "октр", "нов", "новрд", "виг",
        "вигрд",
    ];

    public static readonly string[] shortScalePrefixesPortuguese =
    [
        "Mil", "Milhão", "Bilhão", "Trilhão", "Quadrilhão", "Quintilhão", "Sextilhão", "Septilhão", "Oitilhão", "Nonilhão", "Dezilhão", "Undecilhão", "Duodecilhão",
        "Tridécilhão", "Quadricilhão", "Quindécilhão", "Sexdécilhão", "Septendécilhão", "Oitodécilhão", "Novendécilhão", "Vigintilhão", "Unvigintilhão", "Duovigintilhão",
        "Trévigintilhão", "Quadrivigintilhão", "Quinvigintilhão", "Sexvigintilhão", "Septenvigintilhão", "Octovigintilhão", "Novemvigintilhão", "Trigintilhão",
        "Untrigintilhão", "Duotrigintilhão", "Trétrigintilhão", "Quadrigintilhão", "Quintrigintilhão", "Sextrigintilhão", "Septentrigintilhão", "Octotrigintilhão",
        "Novemtrigintilhão", "Quadragintilhão",
    ];

    public static readonly string[] shortScalePrefixesShortPortuguese =
    [
        "mil", "mi", "bi", "tri", "quad", "qui", "sex", "sep", "oit", "non", "dez", "und", "duo", "tre", "qua", "quin", "sexd", "sept", "oitd", "nov", "vig", "uvig",
        "duov", "triv", "quav", "quiv", "sexv", "septv", "oct", "novv", "trig", "untr", "duot", "tret", "quad", "quin", "sextr", "septn", "octo", "novt", "quad",
    ];
}
