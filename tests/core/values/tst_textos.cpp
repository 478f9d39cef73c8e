/*
 * Feeds text helpers with tables of input and expected output: choosing and joining texts by
 * language, turning HTML into plain text, dropping accents, cutting, searching and replacing, and
 * making names and server addresses fit for folders. Many of these helpers change their argument
 * in place or fill one handed in, so the tests start from stale contents or keep a copy where that
 * matters. The language tests share the static m_localeCurrent, which has to be set before the
 * current text is asked for and is reset after each test.
 */
#include "core/model/ZCFoundInFile.h"
#include "core/values/NombrePath.h"
#include "core/values/StripHtml.h"
#include "core/values/Textos.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QtTest>

#include <ctime>

namespace {

const QLocale Espanya(QLocale::Spanish, QLocale::Spain), Mexico(QLocale::Spanish, QLocale::Mexico),
    Argentina(QLocale::Spanish, QLocale::Argentina), EstadosUnidos(QLocale::English, QLocale::UnitedStates),
    Francia(QLocale::French, QLocale::France), Alemania(QLocale::German, QLocale::Germany);

ZCStringsMapIdiomas Idiomas(std::initializer_list<std::pair<QLocale, const char*>> textos)
{
    ZCStringsMapIdiomas idiomas;
    for (const auto& [locale, texto] : textos)
        idiomas.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(locale), texto);
    return idiomas;
}

} // namespace

Q_DECLARE_METATYPE(QList<int>)

class TestTextos : public QObject
{
    Q_OBJECT
private slots:
    void cleanup() { ZCStringsMapIdiomas::m_localeCurrent = QLocale(); }

    void theBestLanguageIsChosen_data()
    {
        QTest::addColumn<QLocale>("actual");
        QTest::addColumn<ZCStringsMapIdiomas>("textos");
        QTest::addColumn<QString>("mejor");
        QTest::addColumn<QString>("exacto");
        QTest::newRow("empty") << Espanya << Idiomas({}) << ""
                               << "";
        QTest::newRow("exact") << Mexico << Idiomas({{Espanya, "es"}, {Mexico, "mx"}}) << "mx"
                               << "mx";
        // Spain goes before Argentina for a Mexican user, though both share the language and
        // Argentina is listed first.
        QTest::newRow("main country") << Mexico << Idiomas({{Argentina, "ar"}, {Espanya, "es"}, {EstadosUnidos, "us"}})
                                      << "es"
                                      << "";
        QTest::newRow("any country") << Mexico << Idiomas({{Argentina, "ar"}, {EstadosUnidos, "us"}}) << "ar"
                                     << "";
        QTest::newRow("any language") << EstadosUnidos << Idiomas({{Francia, "fr"}, {Espanya, "es"}}) << "fr"
                                      << "";
        // Keys that did not come from GetKeyLocale, one negative and one the largest int, must not
        // upset the search: one of their texts still serves as the last resort.
        QTest::newRow("unknown numbers") << Espanya <<
            [] {
                ZCStringsMapIdiomas t;
                t.textos = {{-5, "?"}, {0x7FFFFFFF, "!"}};
                return t;
            }() << "?"
                                         << "";
    }
    void theBestLanguageIsChosen()
    {
        QFETCH(QLocale, actual);
        QFETCH(ZCStringsMapIdiomas, textos);
        ZCStringsMapIdiomas::m_localeCurrent = actual;
        QTEST(textos.GetCurrentString(true), "mejor");
        QTEST(textos.GetCurrentString(false), "exacto");
        QTEST(textos.GetString(actual), "exacto");
    }

    void languagesAreJoined()
    {
        ZCStringsMapIdiomas::m_localeCurrent = Francia;
        QCOMPARE(ZCStringsMapIdiomas("x"), Idiomas({{Francia, "x"}}));

        ZCStringsMapIdiomas nombres = Idiomas({{Espanya, "A"}, {EstadosUnidos, "C"}});
        // Joins language by language: "A" and "B" make "AB", while a language present on one side
        // only keeps its text as it is.
        nombres += Idiomas({{Espanya, "B"}, {Alemania, "D"}});
        QCOMPARE(nombres, Idiomas({{Espanya, "AB"}, {EstadosUnidos, "C"}, {Alemania, "D"}}));
        nombres += ": ";
        QCOMPARE(nombres, Idiomas({{Espanya, "AB: "}, {EstadosUnidos, "C: "}, {Alemania, "D: "}}));
        QCOMPARE(nombres.GetLongestString(), QString("AB: "));
        QCOMPARE(Idiomas({{EstadosUnidos, "one"}, {Espanya, "uno"}}).GetLongestString(), QString("one"));
        // A plain text is added to the languages already there, so with none there is nothing to
        // add it to.
        QVERIFY((ZCStringsMapIdiomas() += "x").textos.isEmpty());
    }

    void htmlBecomesPlain_data()
    {
        QTest::addColumn<QString>("html");
        QTest::addColumn<QString>("plano");
        QTest::newRow("plain") << "Hola\t mundo\r\n"
                               << "Hola\t mundo\r\n";
        QTest::newRow("inline tags") << "a<b>b</b>c"
                                     << "abc";
        QTest::newRow("paragraphs") << "<p>Uno</p><P class='x'>Dos</P>"
                                    << "\nUno\n\nDos\n";
        QTest::newRow("breaks") << "a<br/>b<br>c<BR />d"
                                << "a\nb\nc\nd";
        QTest::newRow("ten letters") << "<blockquote>a</blockquote>b"
                                     << "\na\nb";
        QTest::newRow("head") << "<html><head><title>No</title></head><body>Texto</body></html>"
                              << "Texto";
        // Inside a script nothing counts as a tag but its own end tag, so neither "1<2" nor
        // "</style>" ends the skipping.
        QTest::newRow("script") << "a<script>if (1<2) '<p>'</style></script>b"
                                << "ab";
        QTest::newRow("open script") << "a<script>b</p>c"
                                     << "a";
        // A comment ends at "-->" and not at "-- >"; "<!-->" is complete in itself, and an open
        // comment swallows the rest.
        QTest::newRow("comments") << "a<!-- <p> -- > -->b<!-->c<!-- d"
                                  << "ab"
                                     "c";
        QTest::newRow("quoted >") << "a<img alt=\"1<2 > 0\">b"
                                  << "a\nb";
        QTest::newRow("apostrophes") << "a<a title = 'x<y>z'>b"
                                     << "ab";
        QTest::newRow("quoted > alone") << "a<a title=\"x > y\" b='>'>z</a>"
                                        << "az";
        // If a quote is left open, the first ">" ends the tag: "y" is then text, and so are the
        // quotes around z.
        QTest::newRow("open quote") << "a<a title=\"x>y</a> says \"z\" <b t='>b</b>"
                                    << "ay says \"z\" b";
        QTest::newRow("open tag") << "a<b"
                                  << "a";
        // Even with a blank after it, "<" opens a tag, which here runs to ">" and leaves the two
        // blanks beside it.
        QTest::newRow("comparison") << "3 < 4 and 5 > 2"
                                    << "3  2";
        // Case matters in names: "&AMP;" is known, "&Amp;" is left as it stands, and the two
        // spellings of ntilde give different letters.
        QTest::newRow("named") << "&amp;&AMP;&Amp;&ntilde;&Ntilde;&thetasym;&zwnj;&AElig;"
                               << QString("&&&Amp;ñÑ\u03D1\u200CÆ");
        // Numbers 128 to 159 are read as in Windows-1252, as browsers do: 150 is an en dash. 129
        // has no character there and stays U+0081.
        QTest::newRow("by number") << "&#233;&#xE9;&#XE9;&#150;&#129;" << QString("ééé\u2013\u0081");
        QTest::newRow("beyond 16 bits") << "&#x1F600;" << QString::fromUcs4(U"\U0001F600", 1);
        QTest::newRow("no reference") << "a & b; &; &#; &#x; &#z9; &abcdefghij;"
                                      << "a & b; &; &#; &#x; &#z9; &abcdefghij;";
        // Without its semicolon a reference counts before a tag or at the end of the text, but not
        // before a blank, where "&amp" stays.
        QTest::newRow("no semicolon") << "a&lt<b>&amp</b>&amp &amp"
                                      << "a<&&amp &";
        QTest::newRow("references are no tags") << "&lt;p&gt;"
                                                << "<p>";
    }
    void htmlBecomesPlain()
    {
        QFETCH(QString, html);
        QString texto = "before";
        StripHtml(html, texto);
        QTEST(texto, "plano");
    }

    void htmlTakesTimeByItsLength()
    {
        // Each piece is repeated 200000 times; many leave something open, so a search to the end
        // from every piece would take time by the square of the length. "<a b='<>" alone makes 1.6
        // million characters.
        for (const char* trozo : {"&", "<", "&amp", "<a b='<>", "<a b='>' ", "<!--", "<p>&#x41;", "&a;", "<script>"}) {
            QString texto;
            const std::clock_t empieza = std::clock();
            StripHtml(QString(trozo).repeated(200000), texto);
            QVERIFY2((std::clock() - empieza) / CLOCKS_PER_SEC < 10, trozo);
        }
    }

    void accentsAreDropped()
    {
        QString texto = "ÀÃÅÇÑÝßãñçéõÕÜ€ř";
        QuitarAcentos(texto);
        QCOMPARE(texto, QString("AAAÇÑÝßañçeoOU€ř"));
        // The overload for Latin-1 bytes drops less: Ã, Å, õ and Õ stay here but lost their mark
        // above.
        QByteArray bytes = QString("ÀÃÅÇÑéõÕÜ").toLatin1();
        QuitarAcentos(bytes);
        QCOMPARE(QString::fromLatin1(bytes), QString("AÃÅÇÑeõÕU"));
        MakeReverse(texto);
        QCOMPARE(texto, QString("ř€UOoeçñaßÝÑÇAAA"));
    }

    /// What only looks different is no loss, nor is what nobody sees.
    void lettersThatLookAlike()
    {
        const auto ascii = [](QChar c) { return c < '~'; };
        const auto latin1 = [](QChar c) { return c.unicode() < 256; };
        const auto iguala = [](QString texto, const std::function<bool(QChar)>& admite) {
            IgualaLetras(texto, admite);
            return texto;
        };
        QCOMPARE(iguala(QStringLiteral("L\u2019Eau\u00a0\u2013"), ascii), QString("L'Eau -"));
        // The letter and its combining accent are joined, so the pair passes as one Latin-1
        // character; the zero width space goes.
        QCOMPARE(iguala(QStringLiteral("e\u0301\u200b"), latin1), QStringLiteral("\u00e9"));
        QCOMPARE(iguala(QStringLiteral("L\u2019\u00e3"), latin1), QStringLiteral("L'\u00e3"));
        QCOMPARE(iguala(QStringLiteral("\u0141\u2019"), nullptr), QStringLiteral("\u0141\u2019"));
        // Also where all are admitted. Joiners make other letters of those beside them; tabs and lines are seen.
        QCOMPARE(iguala(QStringLiteral("a\u0301\u00a0\u2009b\u00ad\ufeff\u2028c\vd"), nullptr),
                 QStringLiteral("\u00e1  b c d"));
        const QString seVe = QStringLiteral("\u0645\u06cc\u200c\u062e \u0601\t\n  .");
        QCOMPARE(iguala(seVe, nullptr), seVe);
    }

    void textIsCutBetweenWords()
    {
        const QString texto = "hola mundo";
        // 7 lies in "mundo" and goes back to its start, 5; 4 is the blank and gives the place
        // after it; 2 stays, as going back to the start of the first word would leave nothing.
        // Positions outside the text are drawn in to 0 or 10.
        for (const auto& [posicion, corte] :
             std::initializer_list<std::pair<int, int>>{{7, 5}, {4, 5}, {2, 2}, {10, 10}, {25, 10}, {-1, 0}})
            QCOMPARE(PosicionParaCortarPalabrasEnteras(texto, posicion), corte);
        // Index 7 is the "ó". The cut goes back to 2, so the accented letter does not split the
        // word, although IsCharValidoPalabra refuses "á" below.
        QCOMPARE(PosicionParaCortarPalabrasEnteras("a canción", 7), 2);
        QVERIFY(IsCharValidoPalabra(u'ñ') && IsCharValidoPalabra(u'7') && !IsCharValidoPalabra(u'á') &&
                !IsCharValidoPalabra(u'_'));
    }

    void scriptsAreSearched_data()
    {
        QTest::addColumn<QString>("texto");
        QTest::addColumn<QString>("buscado");
        QTest::addColumn<QString>("nuevo");
        QTest::addColumn<QString>("resultado");
        QTest::addColumn<QList<int>>("lineas");
        QTest::addColumn<QList<int>>("columnas");
        QTest::addColumn<QList<int>>("posiciones"); // after the replacement
        using L = QList<int>;
        QTest::newRow("lines") << "abab\nxAB"
                               << "ab"
                               << "c"
                               << "cc\nxc" << L{1, 1, 2} << L{1, 3, 2} << L{0, 1, 4};
        QTest::newRow("no overlap") << "aaa"
                                    << "aa"
                                    << ""
                                    << "a" << L{1} << L{1} << L{0};
        // Text put in is not searched again. The second match, at index 2, moves to 3 because the
        // first replacement made the text one longer.
        QTest::newRow("replacement holds the text") << "aXa"
                                                    << "a"
                                                    << "aa"
                                                    << "aaXaa" << L{1, 1} << L{1, 3} << L{0, 3};
        QTest::newRow("line feeds") << "a\r\n\nb"
                                    << "\n"
                                    << "\n"
                                    << "a\r\n\nb" << L{1, 2} << L{3, 1} << L{2, 3};
        QTest::newRow("none") << "abc"
                              << "x"
                              << "y"
                              << "abc" << L() << L() << L();
        QTest::newRow("nothing sought") << "abc"
                                        << ""
                                        << "y"
                                        << "abc" << L() << L() << L();
    }
    void scriptsAreSearched()
    {
        QFETCH(QString, texto);
        QFETCH(QString, buscado);
        QFETCH(QString, nuevo);
        QFETCH(QString, resultado);
        ZCFoundInFile hallado("caja/a.js");
        // A leftover that the search has to clear, even when it finds nothing.
        QList<int> posiciones{7};
        const bool hay = BuscarEnScriptText(texto, buscado, Qt::CaseInsensitive, &hallado);
        QTEST(hallado.lineas, "lineas");
        QTEST(hallado.columnas, "columnas");
        QCOMPARE(BuscarEnScriptText(texto, buscado, posiciones, Qt::CaseInsensitive), hay);
        QCOMPARE(posiciones.size(), hallado.lineas.size());

        QString otro = texto;
        // Takes the positions found above and hands them back moved to the new text. It works on a
        // copy, as the other overload needs the original below.
        QCOMPARE(ReemplazarEnScriptText(otro, buscado, posiciones, Qt::CaseInsensitive, nuevo), hay);
        QCOMPARE(otro, resultado);
        QTEST(posiciones, "posiciones");
        ZCFoundInFile cambiado("caja/a.js");
        QCOMPARE(ReemplazarEnScriptText(texto, buscado, Qt::CaseInsensitive, nuevo, &cambiado), hay);
        QCOMPARE(texto, resultado);
        QCOMPARE(cambiado.lineas.size(), posiciones.size());
    }

    void fileNames_data()
    {
        QTest::addColumn<QString>("nombre");
        QTest::addColumn<QString>("motivo"); // the beginning of what the user is told
        QTest::addColumn<QString>("reparado");
        const QString extremos = "El nombre no puede contener los caracteres .,-,' '",
                      especiales = "El nombre no puede contener caracteres especiales",
                      reservado = "El nombre esta reservado";
        QTest::newRow("empty") << ""
                               << "El nombre no puede estar vacío"
                               << "";
        QTest::newRow("first dot") << ".datos" << extremos << "_datos";
        QTest::newRow("last dot") << "datos." << extremos << "datos_";
        QTest::newRow("last blank") << "datos " << extremos << "datos";
        QTest::newRow("dots") << ".." << extremos << "__";
        QTest::newRow("colon") << "a:b" << especiales << "a_b";
        QTest::newRow("tab") << "a\tb" << especiales << "a_b";
        // The outer blanks are cut off; "-", ":", "?" and "." then turn into "_" one by one. The
        // message is the one about the ends, although the colon is refused as well.
        QTest::newRow("all") << "  -mi:fichero?.  " << extremos << "_mi_fichero__";
        QTest::newRow("backslash") << "a\\b"
                                   << ""
                                   << "a\\b";
        QTest::newRow("accent") << "Información"
                                << "El nombre no puede contener acentos"
                                << "Informacion";
        QTest::newRow("enye") << "cañon"
                              << ""
                              << "cañon";
        QTest::newRow("device") << "con" << reservado << "_";
        QTest::newRow("devices") << "CONprn" << reservado << "_";
        QTest::newRow("device and extension") << "nul.txt" << reservado << "_txt";
        QTest::newRow("device and more") << "LPT1backup" << reservado << "_backup";
        // Begins with CON too, but is an ordinary name, so looking at the first letters alone is
        // not enough.
        QTest::newRow("no device") << "CONSOLA"
                                   << ""
                                   << "CONSOLA";
    }
    void fileNames()
    {
        QFETCH(QString, nombre);
        QFETCH(QString, motivo);
        QString mensaje;
        QCOMPARE(EsNombrePathValido(nombre, &mensaje), motivo.isEmpty());
        QVERIFY2(motivo.isEmpty() ? mensaje.isEmpty() : mensaje.startsWith(motivo), qPrintable(mensaje));
        // Repairs the name in place, so it has to come after the check.
        ValidaNombrePath(nombre, '_');
        QTEST(nombre, "reparado");
    }

    void everyServerHasItsFolder()
    {
        QString datos, path;
        GetPathDirZintra(datos);
        QCOMPARE(datos, QDir::homePath() + "/Zintra/");
        // Scheme, case of the scheme and its absence make no difference to the folder; the colon
        // before the port becomes "_".
        for (const char* direccion : {"zatps://servidor:690", "ZATP://servidor:690", "servidor:690"}) {
            QVERIFY(GetPathDirQML(direccion, path));
            QCOMPARE(path, datos + "scripts/servidor_690/");
        }
        AseguraDirQML("servidor:690");
        QVERIFY(QDir(path).exists());
        for (const char* malo : {"zatp://..", "zatp://a/../../b", ""}) {
            QVERIFY(!GetPathDirQML(malo, path));
            // The path still held the last good folder, so a refusal has to empty it or a caller
            // could go on with the wrong one.
            QVERIFY(path.isEmpty());
        }
    }
};

QTEST_GUILESS_MAIN(TestTextos)
#include "tst_textos.moc"
