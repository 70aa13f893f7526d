namespace Swoonly.Game;

/// <summary>What stands beside the choice of a language. These texts are not translated: each is written in its own language.</summary>
public static partial class Translations
{
    public static string GetDisclaimer(Language language) => language switch
    {
        Language.Chinese => "尚未翻译的内容以英文显示。",
        Language.French => "Ce qui n'est pas encore traduit s'affiche en anglais.",
        Language.German => "Was noch nicht übersetzt ist, erscheint auf Englisch.",
        Language.Italian => "Ciò che non è ancora tradotto appare in inglese.",
        Language.Polish => "To, co nie zostało jeszcze przetłumaczone, pojawia się po angielsku.",
        Language.Portuguese or Language.BrazilianPortuguese => "O que ainda não foi traduzido aparece em inglês.",
        Language.Russian => "То, что ещё не переведено, показано на английском.",
        Language.Spanish or Language.MexicanSpanish => "Lo que aún no está traducido aparece en inglés.",
        Language.Japanese => "まだ翻訳されていない文は英語で表示されます。",
        Language.Hindi => "जिसका अनुवाद अभी नहीं हुआ है, वह अंग्रेज़ी में दिखता है।",
        Language.TraditionalChinese => "尚未翻譯的內容以英文顯示。",
        _ => "The game was written in English.",
    };
}
