/*
 * Checks ZCDato, a value that holds a number, a text, a date, a time or a date-time, mostly
 * against tables of expected results. A slot ending in _data fills a table, and QtTest runs the
 * slot of the same name once per row. The rows read a value in the other types, calculate with it
 * and pass it through a QDataStream. Dates in texts follow the default QLocale, so initTestCase
 * sets a Spanish one first, and a slot that changes the locale or the time zone puts it back
 * before its checks.
 */
#include "core/values/ZCDato.h"

#include <QDataStream>
#include <QLocale>
#include <QVariant>
#include <QtTest>

static const QDate kDia(2024, 3, 15);
static const QTime kHora(13, 45, 30);

// Takes a ZCDato, so a QDateTime given to it is converted first. The bytes begin with the type,
// and the value follows.
static QByteArray Bytes(const ZCDato& dato)
{
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida << dato;
    return bytes;
}

class TstDatos : public QObject
{
    Q_OBJECT

private slots:
    // QtTest calls this before it fills the tables. Without it, texts such as 15/3/24 would be
    // read and shown by the rules of the machine's own locale.
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); }

    void cabe_en_poco() { QVERIFY(sizeof(ZCDato) <= 24); }

    void cada_tipo_se_ve_como_los_demas_data()
    {
        QTest::addColumn<QVariant>("valor");
        QTest::addColumn<int>("tipo");
        QTest::addColumn<QString>("numero");
        QTest::addColumn<QString>("texto");
        QTest::addColumn<QDate>("fecha");
        QTest::addColumn<QTime>("hora");
        // A time alone has no day, so the rows of type 3 expect the current one from GetFecha.
        const QDate hoy = QDate::currentDate();
        // Read as a time, a number counts seconds: 3725 = 1 * 3600 + 2 * 60 + 5, which is 1:02:05.
        QTest::newRow("number") << QVariant(3725) << 0 << "3725"
                                << "3725" << QDate() << QTime(1, 2, 5);
        // Seconds wrap at 86400, the length of a day: this row is midnight again, and -1 in the
        // next one is 23:59:59.
        QTest::newRow("day's end") << QVariant(86400) << 0 << "86400"
                                   << "86400" << QDate() << QTime(0, 0);
        QTest::newRow("negative") << QVariant(-1) << 0 << "-1"
                                  << "-1" << QDate() << QTime(23, 59, 59);
        // The digits are not taken for a date, so GetFecha stays null. As seconds, 20240315 modulo
        // 86400 leaves 22715, which is 6:18:35.
        QTest::newRow("number like a date") << QVariant(20240315) << 0 << "20240315"
                                            << "20240315" << QDate() << QTime(6, 18, 35);
        QTest::newRow("true") << QVariant(true) << 0 << "1"
                              << "1" << QDate() << QTime(0, 0, 1);
        QTest::newRow("double") << QVariant(2.5) << 0 << "2.500000"
                                << "2.500000" << QDate() << QTime(0, 0, 2);
        // A list is none of the five types and ends up as the number 0.
        QTest::newRow("list") << QVariant(QVariantList{1}) << 0 << "0"
                              << "0" << QDate() << QTime(0, 0);
        // As a number, a text counts up to the first character that does not fit: the comma leaves
        // 12 here, and the slash and the hyphen below leave 15 and 2024.
        QTest::newRow("text") << QVariant("12,5") << 1 << "12"
                              << "12,5" << QDate() << QTime();
        QTest::newRow("hour") << QVariant("8") << 1 << "8"
                              << "8" << QDate() << QTime(8, 0);
        QTest::newRow("date text") << QVariant("15/3/24") << 1 << "15"
                                   << "15/3/24" << kDia << QTime();
        QTest::newRow("ISO text") << QVariant("2024-03-15") << 1 << "2024"
                                  << "2024-03-15" << kDia << QTime();
        // A date as a number is year * 10000 + month * 100 + day.
        QTest::newRow("date") << QVariant(kDia) << 2 << "20240315"
                              << "15/3/24" << kDia << QTime(0, 0);
        // 11715313 * 10000 + 102 does not fit in 32 bits. The text shows just the last two digits
        // of the year, so it could not bring this date back.
        QTest::newRow("far date") << QVariant(QDate(11715313, 1, 2)) << 2 << "117153130102"
                                  << "2/1/13" << QDate(11715313, 1, 2) << QTime(0, 0);
        QTest::newRow("no date") << QVariant(QDate()) << 2 << "0"
                                 << "" << QDate() << QTime(0, 0);
        // 13 * 3600 + 45 * 60 + 30 = 49530; the text leaves the seconds out.
        QTest::newRow("time") << QVariant(kHora) << 3 << "49530"
                              << "13:45" << hoy << kHora;
        QTest::newRow("no time") << QVariant(QTime()) << 3 << "0"
                                 << "" << hoy << QTime();
        // The seconds since the epoch depend on the local time zone, so they are calculated here
        // and not written as a literal.
        QTest::newRow("date-time") << QVariant(QDateTime(kDia, kHora)) << 4
                                   << QString::number(QDateTime(kDia, kHora).toSecsSinceEpoch()) << "15/3/24 13:45"
                                   << kDia << kHora;
        QTest::newRow("no date-time") << QVariant(QDateTime()) << 4 << "0"
                                      << "" << QDate() << QTime();
    }
    void cada_tipo_se_ve_como_los_demas()
    {
        QFETCH(QVariant, valor);
        QFETCH(int, tipo);
        QFETCH(QString, numero);
        QFETCH(QString, texto);
        QFETCH(QDate, fecha);
        QFETCH(QTime, hora);
        const ZCDato dato(valor);
        QCOMPARE(dato.GetTipo(), tipo);
        QCOMPARE(dato.GetValor().toString(), numero);
        QCOMPARE(dato.GetTexto(), texto);
        QCOMPARE(dato.GetFecha(), fecha);
        QCOMPARE(dato.GetHora(), hora);

        ZCDato convertido = dato;
        convertido.ConvertirAlTipo(ZCDato::Texto);
        QCOMPARE(convertido.GetTipo(), 1);
        QCOMPARE(convertido.GetTexto(), texto);

        const QByteArray bytes = Bytes(dato);
        QCOMPARE(int(bytes[0]), tipo);
        // It starts as a text, so that a load which kept the old type or value would be noticed.
        ZCDato leido(QStringLiteral("antes"));
        QDataStream entrada(bytes);
        // The load has to take exactly the bytes that were written, or whatever follows in the
        // same stream would be read from the wrong place.
        QVERIFY(leido.LoadBinary(entrada) && entrada.atEnd());
        QCOMPARE(leido.GetTipo(), tipo);
        QVERIFY(leido == dato);
        // With the last byte gone the value is incomplete, and the load must say so.
        QDataStream cortada(bytes.left(bytes.size() - 1));
        QVERIFY(!leido.LoadBinary(cortada));
    }

    void un_ano_de_dos_cifras_es_el_mas_cercano_data()
    {
        QTest::addColumn<QString>("local");
        QTest::addColumn<QString>("texto");
        QTest::addColumn<QDateTime>("tiempo");
        const int hoy = QDate::currentDate().year();
        // Last two digits of a year, with a leading zero: 2005 gives "05".
        const auto dos = [](int ano) { return QStringLiteral("%1").arg(ano % 100, 2, 10, QLatin1Char('0')); };
        const QTime cero(0, 0);
        // The limit is tested relative to today so that the rows do not age. In 2024 this is "73",
        // read as 2073 because 1973 is 51 years away; the next row is "75", read as 1975 because
        // 2075 is 51 years away.
        QTest::newRow("49 years ahead") << "es_ES"
                                        << "1/2/" + dos(hoy + 49) << QDateTime(QDate(hoy + 49, 2, 1), cero);
        QTest::newRow("49 years ago") << "es_ES"
                                      << "1/2/" + dos(hoy - 49) << QDateTime(QDate(hoy - 49, 2, 1), cero);
        // The day must be judged in the century finally chosen: 29 February does not exist in 1900
        // but does in 2000.
        QTest::newRow("a leap day that 1900 lacks") << "es_ES"
                                                    << "29/2/00" << QDateTime(QDate(2000, 2, 29), cero);
        QTest::newRow("four digits") << "es_ES"
                                     << "15/3/1924" << QDateTime(QDate(1924, 3, 15), cero);
        QTest::newRow("with the time") << "es_ES"
                                       << "15/3/24 8:05" << QDateTime(kDia, QTime(8, 5));
        // The order of day and month comes from the locale, so this text gives the same day as
        // 15/3/24 does in Spanish.
        QTest::newRow("month first") << "en_US"
                                     << "3/15/24" << QDateTime(kDia, cero);
        QTest::newRow("no such day") << "es_ES"
                                     << "31/2/24" << QDateTime();
        QTest::newRow("not at all a date") << "es_ES"
                                           << "a/b/24" << QDateTime();
    }
    void un_ano_de_dos_cifras_es_el_mas_cercano()
    {
        QFETCH(QString, local);
        QFETCH(QString, texto);
        QFETCH(QDateTime, tiempo);
        QLocale::setDefault(QLocale(local));
        const ZCDato dato(texto);
        const QDate fecha = dato.GetFecha();
        const QDateTime leido = dato.GetTiempo();
        // Goes before the checks because a failed QCOMPARE returns at once and would leave the
        // other locale to the tests that follow.
        QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
        // GetFecha is compared just for rows at midnight or without a valid result; the row with
        // 8:05 checks the date-time alone.
        if (tiempo.time() == QTime(0, 0) || !tiempo.isValid())
            QCOMPARE(fecha, tiempo.date());
        QCOMPARE(leido, tiempo);
    }
    void un_dia_con_una_hora_ilegible_no_es_un_momento()
    {
        // The day is readable in all three, but it must not turn into that day at midnight when
        // the rest, a minute 65 or a stray letter, is not a time.
        for (const char* texto : {"15/3/24 8:65", "2024-03-15 8:65", "2024-03-15 8h"})
            QVERIFY2(!ZCDato(QString(texto)).GetTiempo().isValid(), texto);
    }

    void las_horas_se_leen_por_partes_data()
    {
        QTest::addColumn<QTime>("hora");
        // The row's name is also the text under test; the test reads it back with currentDataTag.
        const auto fila = [](const char* texto, const QTime& hora) { QTest::newRow(texto) << hora; };
        fila("8", QTime(8, 0));
        fila("8:5", QTime(8, 5));
        fila("23:59:59:999", QTime(23, 59, 59, 999));
        // Hours, minutes, seconds and milliseconds are read; a fifth part is ignored, even if it
        // is no number.
        fila("1:2:3:4:x", QTime(1, 2, 3, 4));
        fila("24:00", QTime());
        fila("8:x", QTime());
        // A part that is begun must be a number, so "8:" is no time although "8" is 8:00.
        fila("8:", QTime());
        fila("", QTime());
    }
    void las_horas_se_leen_por_partes()
    {
        QFETCH(QTime, hora);
        QCOMPARE(StringToTime(QTest::currentDataTag()), hora);
    }

    void calcula_en_el_tipo_de_la_izquierda_data()
    {
        QTest::addColumn<QVariant>("izquierda");
        QTest::addColumn<QVariant>("uno_mas");
        QTest::addColumn<QVariant>("uno_menos");
        QTest::addColumn<QVariant>("mas_60");
        QTest::addColumn<QVariant>("menos_60");
        QTest::addColumn<QVariant>("por_60");
        QTest::newRow("number") << QVariant(5) << QVariant(6) << QVariant(4) << QVariant(65) << QVariant(-55)
                                << QVariant(300);
        // For a text, += appends, so "5" and 60 give "560"; the other operators leave it as it
        // was.
        QTest::newRow("text") << QVariant("5") << QVariant("5") << QVariant("5") << QVariant("560") << QVariant("5")
                              << QVariant("5");
        QTest::newRow("date") << QVariant(kDia) << QVariant(kDia.addDays(1)) << QVariant(kDia.addDays(-1))
                              << QVariant(kDia.addDays(60)) << QVariant(kDia.addDays(-60)) << QVariant(kDia);
        // Times move by seconds and wrap at midnight: 23:59:59 plus 60 is 0:00:59.
        QTest::newRow("time") << QVariant(QTime(23, 59, 59)) << QVariant(QTime(0, 0)) << QVariant(QTime(23, 59, 58))
                              << QVariant(QTime(0, 0, 59)) << QVariant(QTime(23, 58, 59))
                              << QVariant(QTime(23, 59, 59));
        // An empty time counts as midnight when something is added or taken away, but stays empty
        // when multiplied.
        QTest::newRow("no time") << QVariant(QTime()) << QVariant(QTime(0, 0, 1)) << QVariant(QTime(23, 59, 59))
                                 << QVariant(QTime(0, 1)) << QVariant(QTime(23, 59)) << QVariant(QTime());
        const QDateTime t(kDia, kHora);
        // The unit depends on the operator: ++, -- and -= count days, while += counts seconds.
        QTest::newRow("date-time") << QVariant(t) << QVariant(t.addDays(1)) << QVariant(t.addDays(-1))
                                   << QVariant(t.addSecs(60)) << QVariant(t.addDays(-60)) << QVariant(t);
    }
    void calcula_en_el_tipo_de_la_izquierda()
    {
        QFETCH(QVariant, izquierda);
        const ZCDato dato(izquierda), sesenta(60);
        // QFETCH needs a fixed column name, so the expected value is looked up by hand. Both sides
        // are compared as texts, which leaves the type inside the variant unchecked. A failure
        // returns from the lambda only, and the remaining operators still run.
        const auto comprueba = [](const char* columna, const ZCDato& dato) {
            const QVariant esperado = *static_cast<QVariant*>(QTest::qData(columna, qMetaTypeId<QVariant>()));
            QVariant valor;
            dato.GetVariant(valor);
            QCOMPARE(valor.toString(), esperado.toString());
        };
        ZCDato d = dato;
        // The postfix form returns the value from before the step, while d itself moves on.
        QVERIFY(d++ == dato);
        comprueba("uno_mas", d);
        d = dato;
        comprueba("uno_menos", --d);
        d = dato;
        comprueba("mas_60", d += sesenta);
        d = dato;
        comprueba("menos_60", d -= sesenta);
        d = dato;
        comprueba("por_60", d *= sesenta);
        d = dato;
        d /= sesenta;
        // Dividing changes a number and nothing else. For 5 / 60 the first side is false and the
        // second true; for a date it is the other way round.
        QVERIFY((d == dato) != (dato.GetTipo() == ZCDato::Numero));
    }

    void compara_en_el_tipo_de_la_izquierda()
    {
        QVERIFY(ZCDato(QStringLiteral("10")) < ZCDato(9));
        QVERIFY(ZCDato(9) < ZCDato(QStringLiteral("10")));
        QVERIFY(ZCDato(QDate()) < ZCDato(kDia) && ZCDato(QTime()) < ZCDato(QTime(0, 0)));
        QVERIFY(ZCDato(kDia) != ZCDato(1) && ZCDato(kDia) >= ZCDato(QStringLiteral("15/3/24")));
        // Against a number an empty time equals 0, although it is below 0:00 when both sides are
        // times.
        QVERIFY(ZCDato(QTime()) == ZCDato(0) && ZCDato(QTime()) < ZCDato(1) && ZCDato(QTime()) <= ZCDato(0));
        QVERIFY(ZCDato(5) > ZCDato(true) && ZCDato(5) <= ZCDato(5u));
    }

    /// Qt cannot write a date-time of such a zone.
    void una_zona_horaria_desconocida_no_es_un_valor()
    {
        QByteArray bytes;
        QDataStream salida(&bytes, QIODevice::WriteOnly);
        // Builds by hand what a stored date-time looks like: the type, then the date, time, kind
        // of zone and zone name that Qt writes.
        salida << quint8(ZCDato::Tiempo) << kDia << kHora << qint8(Qt::TimeZone) << QStringLiteral("Nada/Nadie");
        QDataStream entrada(bytes);
        ZCDato dato;
        QVERIFY(!dato.LoadBinary(entrada));
        QVERIFY(dato.IsEmpty());
        // After the failed load the value is an empty date-time, which can be written again.
        QCOMPARE(Bytes(dato), Bytes(QDateTime()));
    }

    void un_momento_es_el_mismo_en_otra_zona()
    {
        const QByteArray zona = qgetenv("TZ");
        const auto en = [](const QByteArray& otra) {
            qputenv("TZ", otra);
            // The C library reads TZ again when tzset is called.
            tzset();
        };
        en("Europe/Madrid");
        // Madrid is two hours ahead of UTC in July, so noon there must be read as 10:00 below.
        const QByteArray bytes = Bytes(QDateTime(QDate(2026, 7, 1), QTime(12, 0)));
        en("UTC");
        QDataStream entrada(bytes);
        ZCDato dato;
        const bool leido = dato.LoadBinary(entrada);
        const QDateTime tiempo = dato.GetTiempo();
        // Restored before the checks, since a failing one returns and the later tests would run in
        // UTC.
        en(zona);
        QVERIFY(leido);
        QCOMPARE(tiempo.time(), QTime(10, 0));
        QCOMPARE(tiempo.timeSpec(), Qt::LocalTime); // its digits are those of the clock there
    }

    void se_vacia_y_guarda_su_tipo()
    {
        // A zero is empty whatever its sign, but a text of one blank is a value.
        QVERIFY(ZCDato(ZCDecimal("-0")).IsEmpty() && !ZCDato(QStringLiteral(" ")).IsEmpty());
        ZCDato dato(kDia);
        dato.ResetTo(ZCDato::Fecha);
        QVERIFY(dato.IsEmpty() && dato.GetTipo() == ZCDato::Fecha && dato.GetTexto().isEmpty() &&
                dato.GetValor().IsZero());
        dato.SetValorOnly(ZCDato(QStringLiteral("2024-03-15")));
        QCOMPARE(dato.GetFecha(), kDia);
        dato.Reset();
        QVERIFY(dato.GetTipo() == ZCDato::Numero && dato == ZCDato());

        // A type of a later version: no value, equal to nothing, and written back as it was.
        const QByteArray futuro("\x09", 1);
        QDataStream entrada(futuro);
        QVERIFY(dato.LoadBinary(entrada));
        // Both == and != are false here, so one cannot stand for the negation of the other.
        QVERIFY(dato.GetTipo() == 9 && dato.IsEmpty() && !(dato == dato) && !(dato != dato) &&
                (++dato).GetTexto().isEmpty());
        // Comes after the ++ above, so it also shows that the step left the unknown value
        // untouched.
        QCOMPARE(Bytes(dato), futuro);
    }
};

// Needs no display. The moc file is included below because a class with Q_OBJECT is defined in
// this .cpp.
QTEST_GUILESS_MAIN(TstDatos)
#include "tst_datos.moc"
