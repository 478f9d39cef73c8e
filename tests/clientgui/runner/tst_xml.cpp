/*
 * Checks how a grid is exported: column titles become XML element names, dates keep their century,
 * and a failed write is reported.
 */
#include "clientgui/runner/ZCModelXmlWriter.h"
#include "core/values/ZCDato.h"

#include <QBuffer>
#include <QStandardItemModel>
#include <QtTest>

/// What a grid exports.
class tst_xml : public QObject
{
    Q_OBJECT
private slots:
    void lasColumnasSeLlamanComoSusTitulos();
    void quienLoLeeSabeElSiglo();
    void loQueNoCabeNoSeDaPorEscrito();
};

void tst_xml::lasColumnasSeLlamanComoSusTitulos()
{
    QStandardItemModel modelo(1, 4);
    modelo.setHorizontalHeaderLabels({"Código", "Precio (€)", "", "3 meses"});
    // Among these are a character that needs escaping and two that XML 1.0 forbids, U+0001 and
    // U+FFFF. The writer must drop those two and keep the text around them.
    const QString valores[] = {"A<1", "16.5", "", QString("con\u0001 cont") + QChar(0xFFFF) + "rol"};
    for (int i = 0; i < 4; ++i)
        modelo.setData(modelo.index(0, i), valores[i], Qt::UserRole + 55);
    QBuffer salida;
    salida.open(QIODevice::WriteOnly);
    QVERIFY(ZCModelXmlWriter(&modelo).writeFile(&salida, 0));

    QStringList leido;
    QXmlStreamReader lector(salida.data());
    while (!lector.atEnd()) {
        // Each element adds its name, and its text goes behind it as name=text. Blanks between
        // elements are passed over.
        if (lector.readNext() == QXmlStreamReader::StartElement)
            leido << lector.name().toString();
        else if (lector.isCharacters() && !lector.isWhitespace())
            leido.last() += '=' + lector.text();
    }
    QVERIFY2(!lector.hasError(), qPrintable(lector.errorString()));
    QCOMPARE(leido.join(' '), QString("database table row Codigo=A<1 Precio=16.5 column3 _3meses=con control"));
}

void tst_xml::quienLoLeeSabeElSiglo()
{
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    // Both years end in 26, so a text with only two digits of the year could not bring both dates
    // back.
    for (const QDate& dia : {QDate(1926, 3, 5), QDate(2026, 3, 5)}) {
        QCOMPARE(ZCDato(TextoExportado(ZCDato(dia))).GetFecha(), dia);
        const QDateTime momento(dia, QTime(9, 5));
        QCOMPARE(ZCDato(TextoExportado(ZCDato(momento))).GetTiempo(), momento);
    }
    QCOMPARE(TextoExportado(ZCDato(QDate())), QString());
}

void tst_xml::loQueNoCabeNoSeDaPorEscrito()
{
    QStandardItemModel modelo(2000, 5);
    // Every write to this device fails for lack of space. Unbuffered, the failure shows during the
    // write rather than later in a flush.
    QFile llena("/dev/full");
    if (!llena.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
        QSKIP("no device that is always full");
    QVERIFY(!ZCModelXmlWriter(&modelo).writeFile(&llena, 0));
}

QTEST_MAIN(tst_xml)
#include "tst_xml.moc"
