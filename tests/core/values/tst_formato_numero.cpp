/*
 * Checks the texts a decimal number takes on under four default locales. A data row holds locale,
 * number, decimals and expected texts; the test sets the locale, then formats the number once per
 * expected text.
 */
#include "core/values/FormatoNumero.h"
#include "core/values/ZCDecimal.h"

#include <QtTest>

class tst_formato_numero : public QObject
{
    Q_OBJECT
private slots:
    void seLeeComoEnSuIdioma_data()
    {
        QTest::addColumn<QString>("idioma");
        QTest::addColumn<QString>("numero");
        QTest::addColumn<int>("decimales");
        QTest::addColumn<QStringList>("textos"); // by format
        const auto fila = [](const char* idioma, const char* numero, int decimales, const QStringList& textos) {
            QTest::addRow("%s %s", idioma, numero) << QString(idioma) << QString(numero) << decimales << textos;
        };
        fila("es_ES", "1234.5", 2, {"1234.50", "1.234,50", "1.234,50"});
        // The third format pays no heed to decimales: here 1 is asked and ,89 comes out, the next
        // row asks 0 and gets ,00, and ja_JP below turns 1234.5 into 1,235 although 2 are asked.
        fila("es_ES", "-1234567.891", 1, {"-1234567.9", "-1.234.567,9", "-1.234.567,89"});
        fila("es_ES", "123", 0, {"123", "123", "123,00"});
        // A tie goes up: 0.13, not the even 0.12.
        fila("es_ES", "0.125", 2, {"0.13", "0,13", "0,13"});
        // No digit of a long total gets lost.
        fila("es_ES", "12345678901234567890.15", 2,
             {"12345678901234567890.15", "12.345.678.901.234.567.890,15", "12.345.678.901.234.567.890,15"});
        fila("en_US", "1234.5", 2, {"1234.50", "1,234.50", "1,234.50"});
        fila("fr_FR", "1234.5", 2, {"1234.50", "1.234,50", "1.234,50"});
        fila("ja_JP", "1234.5", 2, {"1234.50", "1,234.50", "1,235"});
    }
    void seLeeComoEnSuIdioma()
    {
        QFETCH(QString, idioma);
        QFETCH(QString, numero);
        QFETCH(int, decimales);
        QFETCH(QStringList, textos);
        QLocale::setDefault(QLocale(idioma));
        // The position in textos is the format number, so the order of the texts matters.
        for (int formato = 0; formato < textos.size(); ++formato)
            QCOMPARE(FormatoNumero(ZCDecimal(numero.toLatin1().constData()), formato, decimales), textos.at(formato));
    }
};

QTEST_APPLESS_MAIN(tst_formato_numero)
#include "tst_formato_numero.moc"
