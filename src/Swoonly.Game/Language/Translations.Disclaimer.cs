namespace Swoonly.Game;

/// <summary>What stands beside the choice of a language. These texts are not translated: each is written in its own language.</summary>
public static partial class Translations
{
    public static string GetDisclaimer(Language language) => language switch
    {
        Language.Chinese =>
            "免责声明：Swoonly 的翻译由粉丝志愿者使用 Crowdin 提供。Quenlow Studios无法保证翻译的准确性，翻译可能包含不正确的语言或令人反感的材料。Quenlow Studios对此类不准确之处概不负责，建议玩家谨慎使用它们。",
        Language.French =>
            "Avertissement: Les traductions de Swoonly sont fournies par des fans bénévoles utilisant Crowdin. Quenlow Studios ne peut garantir l'exactitude des traductions, qui peuvent contenir un langage incorrect ou du matériel offensant. Quenlow Studios ne sera pas tenu responsable de telles inexactitudes, et il est conseillé aux joueurs de les utiliser à la discrétion.",
        Language.German =>
            "Haftungsausschluss: Übersetzungen von Swoonly werden von freiwilligen Fans bereitgestellt, die Crowdin verwenden. Quenlow Studios kann die Richtigkeit der Übersetzungen nicht garantieren, die möglicherweise falsche Sprache oder anstößiges Material enthalten. Quenlow Studios kann für solche Ungenauigkeiten nicht verantwortlich gemacht werden, und es wird dem Spieler empfohlen, sie nach eigenem Ermessen zu verwenden.",
        Language.Italian =>
            "Dichiarazione di non responsabilità:  Le traduzioni di Swoonly sono fornite da fan volontari che utilizzano Crowdin. Quenlow Studios non può garantire l'accuratezza delle traduzioni, che possono contenere un linguaggio errato o materiale offensivo. Quenlow Studios non sarà ritenuto responsabile per tali imprecisioni e si consiglia al giocatore di utilizzarle con discrezione.",
        Language.Polish =>
            "Zastrzeżenie: Tłumaczenia Swoonly są dostarczane przez wolontariuszy fanów korzystających z Crowdin. Quenlow Studios nie może zagwarantować dokładności tłumaczeń, które mogą zawierać niepoprawny język lub obraźliwe materiały. Quenlow Studios nie ponosi odpowiedzialności za takie nieścisłości, a przy korzystaniu z nich zaleca się dyskrecję gracza.",
        Language.Portuguese or Language.BrazilianPortuguese =>
            "Aviso: As traduções do Swoonly são fornecidas por fãs voluntários usando o Crowdin. A Quenlow Studios não pode garantir a precisão das traduções, que podem conter linguagem incorreta ou material ofensivo. A Quenlow Studios não será responsabilizada por tais imprecisões, e é aconselhável usá-las a critério do jogador.",
        Language.Russian =>
            "Оговорка: переводы Swoonly предоставляются фанатами-волонтерами, использующими Crowdin. Quenlow Studios не может гарантировать точность переводов, которые могут содержать неверную лексику или оскорбительные материалы. Quenlow Studios не несет ответственности за такие неточности, и игрокам рекомендуется использовать их по своему усмотрению.",
        Language.Spanish =>
            "Descargo de responsabilidad: Las traducciones de Swoonly son proporcionadas por fanáticos voluntarios que usan Crowdin. Quenlow Studios no puede garantizar la precisión de las traducciones, que pueden contener lenguaje incorrecto o material ofensivo. Quenlow Studios no se hace responsable de tales imprecisiones, y se aconseja al jugador utilizarlas a su entera discreción.",
        Language.Japanese =>
            "免責事項:Swoonlyの翻訳は、Crowdinを使用するファンボランティアによって提供されています。Quenlow Studiosは、翻訳の正確性を保証できません。翻訳には、誤った言葉や不快な内容が含まれている可能性があります。Quenlow Studiosは、このような不正確さについて一切の責任を負わないため、プレイヤーの裁量による使用が推奨されます。",
        Language.Hindi =>
            "अस्वीकरण:  Swoonly के अनुवाद को प्रशंसक वालंटियरों द्वारा Crowdin का उपयोग करते हुए प्रदान किया गया है। Quenlow Studios अनुवाद की शुद्धता संबंधी गारंटी नहीं ले सकता, जिसमें संभव है कि ग़लत भाषा या आपत्तिजनक सामग्री शामिल हो। Quenlow Studios ऐसी अशुद्धियों के लिए जिम्मेदार नहीं माना जाएगा, और ऐसे में सलाह दी जाती है कि खिलाड़ी अपने विवेक पर अनुवाद का उपयोग करें।",
        Language.MexicanSpanish =>
            "Descargo de responsabilidad: Las traducciones de Swoonly son proporcionadas por voluntarios fans que usan Crowdin. Quenlow Studios no puede garantizar la exactitud de las traducciones, que pueden contener lenguaje incorrecto o material ofensivo. Quenlow Studios no se hace responsable de tales inexactitudes, y se recomienda la discreción del jugador al usarlas.",
        Language.TraditionalChinese =>
            "免責聲明：《Swoonly》的翻譯由粉絲志願者使用 Crowdin 提供。 Quenlow Studios無法保證翻譯的準確性，其中可能包含不正確的語言或冒犯性的內容。 Quenlow Studios將不為這些不準確性負責，玩家在使用時請謹慎。",
        _ =>
            "Disclaimer:  Translations of Swoonly are provided by fan volunteers using Crowdin.  Quenlow Studios cannot guarantee the accuracy of translations, which may contain incorrect language or offensive material.  Quenlow Studios will not be held responsible for such inaccuracies, and player discretion is advised in using them.",
    };
}
