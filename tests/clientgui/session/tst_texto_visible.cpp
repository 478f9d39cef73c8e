#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZDateTimeEdit.h"
#include "basegui/editors/ZTimeEdit.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/values/ZCDato.h"

#include <QtTest>

class tst_texto_visible : public QObject
{
    Q_OBJECT
private slots:
    void lasFechasSeVenComoEnSuEditor_data()
    {
        QTest::addColumn<QLocale>("local");
        QTest::addColumn<QString>("fecha");
        QTest::newRow("Spanish") << QLocale("es_ES") << "03/04/2026";
        QTest::newRow("German") << QLocale("de_DE") << "03.04.2026";
        QTest::newRow("American") << QLocale("en_US") << "04/03/2026";
    }
    void lasFechasSeVenComoEnSuEditor()
    {
        QFETCH(QLocale, local);
        QLocale::setDefault(local);
        const QDateTime cuando(QDate(2026, 4, 3), QTime(9, 5));
        ZDateEdit fecha;
        fecha.setDate(cuando.date());
        ZTimeEdit hora;
        hora.setTime(cuando.time());
        ZDateTimeEdit tiempo;
        tiempo.setDateTime(cuando);
        QTEST(TextoVisible(ZCDato(cuando.date())), "fecha");
        QCOMPARE(TextoVisible(ZCDato(cuando.date())), fecha.text());
        QCOMPARE(TextoVisible(ZCDato(cuando.time())), hora.text());
        QCOMPARE(TextoVisible(ZCDato(cuando)), tiempo.text());
        QCOMPARE(TextoVisible(ZCDato(QDate())), QString());
    }
    void losNumerosSeLeenEnSuIdioma()
    {
        QLocale::setDefault(QLocale("es_ES"));
        QCOMPARE(TextoLeido(ZCDato(ZCDecimal("1.234"))), QString("1,234"));
        QCOMPARE(TextoLeido(ZCDato(QString("1.234"))), QString("1.234")); // whoever has made a text has meant it
        QCOMPARE(TextoLeido(ZCDato(QDate(1960, 5, 3))), QString("03/05/1960"));
    }
};

QTEST_MAIN(tst_texto_visible)
#include "tst_texto_visible.moc"
