/*
 * Checks ZCDecimal, a decimal number of up to 34 digits that remembers its trailing zeros: reading
 * and writing texts, arithmetic, comparison, conversion and its 22 bytes in a QDataStream. Tables
 * give exact expected texts, so the scale of a result is checked along with its value. Random
 * tests then compare the operators with the __bid128 functions, and doubles with Qt's own
 * conversions. They use fixed seeds, so a failure can be repeated.
 */
#include "core/values/ZCDecimal.h"
#include "core/values/ZCDecimalPartes.h"

#include <QDataStream>
#include <QRandomGenerator>
#include <QtTest>

#include <cmath>

class TstDecimales : public QObject
{
    Q_OBJECT

private slots:
    void lee_lo_que_se_escribe_data();
    void lee_lo_que_se_escribe();
    void calcula_como_se_espera_data();
    void calcula_como_se_espera();
    void los_caminos_cortos_dan_lo_mismo_que_la_biblioteca();
    void compara_por_valor();
    void muestra_los_decimales_pedidos_data();
    void muestra_los_decimales_pedidos();
    void se_convierte_en_entero_si_cabe_data();
    void se_convierte_en_entero_si_cabe();
    void un_double_guarda_seis_decimales();
    void se_guarda_en_22_bytes_data();
    void se_guarda_en_22_bytes();
    void sobrevive_a_cualquier_byte();
};

static QByteArray BytesDecimal(const ZCDecimal& n)
{
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida << n;
    return bytes;
}

/// A number of any size and scale, with many short and many equal exponents.
static ZCDecimal Cualquiera(QRandomGenerator& azar)
{
    // Fills all 128 bits, then shifts by 15 to 127, which leaves between 113 bits and one. Small
    // and large numbers are thus about equally frequent. 113 bits reach about 1.038E+34, slightly
    // more than 34 digits hold, hence the rounding below.
    u128 c = u128(azar.generate64()) << 64 | azar.generate64();
    c >>= azar.bounded(15, 128);
    // Two times in three the exponent lies between 0 and -3, so that pairs often share it;
    // otherwise it goes from -45 to 44.
    return ZCDecimalPartes::Redondeado(azar.bounded(2), c, azar.bounded(3) ? -azar.bounded(4) : azar.bounded(-45, 45));
}

void TstDecimales::lee_lo_que_se_escribe_data()
{
    QTest::addColumn<QByteArray>("texto");
    QTest::addColumn<QString>("numero");
    // The text is both the row's name and the input.
    const auto fila = [](const char* texto, const char* numero) {
        QTest::newRow(texto) << QByteArray(texto) << numero;
    };
    fila("", "0");
    fila("-12.50", "-12.50");
    fila("   7  ", "7");
    fila("+.5", "0.5");
    fila("5.", "5");
    // The constructor reads as far as the text makes a number and drops the rest; with nothing
    // readable at the start the result is 0, even for "nan".
    fila("12abc", "12");
    fila("1.2.3", "1.2");
    fila("12,5", "12");
    fila("1-2", "1");
    fila("-", "0");
    fila("abc", "0");
    fila("nan", "0");
    fila("1e3", "1E+3");
    // An exponent counts only if the text ends with it, so this is 1 and not 1E+3.
    fila("1e3x", "1");
    fila("1.5E-7", "1.5E-7");
    // The last value of this size shown in plain digits; one place further the text changes to an
    // exponent.
    fila("0.000001", "0.000001");
    fila("0.0000001", "1E-7");
    fila("-InF", "-Infinity");
    fila("infinitys", "0");
    // An exponent too long for an integer must not wrap: upwards it gives Infinity, downwards a
    // zero with the lowest exponent.
    fila("1e99999999999999999999", "Infinity");
    fila("1e-99999999999999999999", "0E-6176");
    // The highest exponent is 6111, so the number is stored as 1 followed by 33 zeros: 6111 + 33 =
    // 6144.
    fila("1E+6144", "1.000000000000000000000000000000000E+6144");
    // Leading zeros do not use up any of the 34 digits.
    fila("0001234567890123456789012345678901234", "1234567890123456789012345678901234");
    // Of 35 digits the last is an exact half and goes to the even neighbour: ...1234|5 stays at
    // 1234, and in the next row ...1233|5 rises to 1234.
    fila("12345678901234567890123456789012345", "1.234567890123456789012345678901234E+34");
    fila("12345678901234567890123456789012335", "1.234567890123456789012345678901234E+34");
    // A single 1 far behind the 5 makes it more than half, so the digit must rise to 5; the digits
    // beyond the 35th cannot be ignored.
    fila("123456789012345678901234567890123450000001", "1.234567890123456789012345678901235E+41");
    // Rounding carries through all the nines, and the result is cut back to 34 digits.
    fila("9.9999999999999999999999999999999999", "10.00000000000000000000000000000000");
}

void TstDecimales::lee_lo_que_se_escribe()
{
    QFETCH(QByteArray, texto);
    QFETCH(QString, numero);
    QCOMPARE(ZCDecimal(texto.constData()).toString(), numero);
    ZCDecimal n;
    n.setFromString(QString::fromLatin1(texto));
    QCOMPARE(n.toString(), numero);
    QByteArray otra;
    n.toByteArray(otra);
    // The longest text has 42 characters: a sign, 34 digits, a point, E, its sign and four digits.
    // With a closing zero that makes 43, and the array has this size even for short numbers, so it
    // is read up to its first zero.
    QCOMPARE(otra.size(), 43);
    QCOMPARE(QString::fromLatin1(otra.constData()), numero);
}

void TstDecimales::calcula_como_se_espera_data()
{
    QTest::addColumn<QString>("resultado");
    QTest::addColumn<QString>("texto");
    // The result is calculated while the table is filled and kept as text, because == would accept
    // 0.3 for 0.30.
    const auto fila = [](const char* que, const ZCDecimal& resultado, const char* texto) {
        QTest::newRow(que) << resultado.toString() << texto;
    };
    const auto n = [](const char* texto) { return ZCDecimal(texto); };
    fila("0.1 + 0.2", n("0.1") + n("0.2"), "0.3");
    // A sum keeps the longer scale, even when nothing is left.
    fila("1.50 - 1.5", n("1.50") - n("1.5"), "0.00");
    fila("12.10 * 3", n("12.10") * 3, "36.30");
    // Zero results are expected without a minus sign, here and in the remainder and negation
    // below.
    fila("0 * -5", ZCDecimal(0) * -5, "0");
    fila("1 / 3", ZCDecimal(1) / 3, "0.3333333333333333333333333333333333");
    fila("2 / 3", ZCDecimal(2) / 3, "0.6666666666666666666666666666666667");
    fila("1 / 8", ZCDecimal(1) / 8, "0.125");
    fila("100 / 0.5", ZCDecimal(100) / n("0.5"), "200");
    fila("1E+3 / 2", n("1E+3") / 2, "5E+2");
    fila("-1 / 0", ZCDecimal(-1) / 0, "-Infinity");
    fila("0 / 0", ZCDecimal(0) / 0, "NaN");
    // The remainder takes the sign of the left side, as it does for integers in C++.
    fila("7 % -2", ZCDecimal(7) % -2, "1");
    fila("-7 % 2", ZCDecimal(-7) % 2, "-1");
    fila("-4 % 2", ZCDecimal(-4) % 2, "0");
    // The whole quotient, about 3.3E+34, has 35 digits and cannot be held, so there is no
    // remainder to give.
    fila("1E+35 % 3", n("1E+35") % 3, "NaN");
    fila("99..9 + 1", n("9999999999999999999999999999999999") + 1, "1.000000000000000000000000000000000E+34");
    fila("-(0)", -ZCDecimal(0), "0");
    fila("abs", abs(n("-2.50")), "2.50");
    // The exponent of the first digit: 314 is 3.14E+2.
    fila("logB 314", logB(314), "2");
    fila("logB 0", logB(0), "-Infinity");

    fila("2^10", pow(ZCDecimal(2), 10), "1024");
    fila("1.10^2", pow(n("1.10"), 2), "1.2100");
    fila("2^-2", pow(ZCDecimal(2), -2), "0.25");
    fila("10^-2", pow(ZCDecimal(10), -2), "0.01");
    fila("0.1^-3", pow(n("0.1"), -3), "1000");
    fila("(-2)^3", pow(ZCDecimal(-2), 3), "-8");
    fila("4^0.5", pow(ZCDecimal(4), n("0.5")), "2");
    fila("100^1.5", pow(ZCDecimal(100), n("1.5")), "1000");
    // 15^29 has 35 digits and ends in 5, an exact half, so an approximation through logarithms
    // could fall on the wrong side. The even digit 8 is expected.
    fila("15^29, a tie", pow(ZCDecimal(15), 29), "1.278340394885893911123275756835938E+34");
    fila("a loan", pow(n("1.0025"), 360), "2.456842211495727545375418984349966");
    fila("2^0.5", pow(ZCDecimal(2), n("0.5")), "1.414213562373095048801688724209698");
    fila("(-2)^0.5", pow(ZCDecimal(-2), n("0.5")), "NaN");
    fila("0^-1", pow(ZCDecimal(0), -1), "Infinity");
    // About 1E+30103, far beyond the highest exponent; the negative power below gives a plain 0.
    fila("2^100000", pow(ZCDecimal(2), 100000), "Infinity");
    fila("2^-100000", pow(ZCDecimal(2), -100000), "0");
    fila("exp 0", exp(ZCDecimal(0)), "1");
    fila("exp 1", exp(ZCDecimal(1)), "2.718281828459045235360287471352663");
    fila("sqrt 4", sqrt(ZCDecimal(4)), "2");
    fila("sqrt 0.04", sqrt(n("0.04")), "0.2");
    fila("sqrt 2", sqrt(ZCDecimal(2)), "1.414213562373095048801688724209698");
    fila("sqrt -1", sqrt(ZCDecimal(-1)), "NaN");
    fila("log 1", log(ZCDecimal(1)), "0");
    fila("log 2", log(ZCDecimal(2)), "0.6931471805599453094172321214581766");
    // The logarithm is close to zero here, where leading digits cancel easily, yet all 34 digits
    // are expected.
    fila("log 1.000001", log(n("1.000001")), "9.999995000003333330833335333331667E-7");
    fila("log 0", log(ZCDecimal(0)), "-Infinity");
    fila("log10 1000", log10(ZCDecimal(1000)), "3");
    fila("log10 0.01", log10(n("0.01")), "-2");
    fila("log10 2", log10(ZCDecimal(2)), "0.3010299956639811952137388947244930");

    ZCDecimal entera;
    // This call also fills entera, so it has to come before the row that shows it. Both parts keep
    // the sign, and the fraction keeps its scale.
    fila("modf, fraction", modf(n("-12.50"), &entera), "-0.50");
    fila("modf, whole part", entera, "-12");
}

void TstDecimales::calcula_como_se_espera()
{
    QFETCH(QString, resultado);
    QFETCH(QString, texto);
    QCOMPARE(resultado, texto);
}

void TstDecimales::los_caminos_cortos_dan_lo_mismo_que_la_biblioteca()
{
    using P = ZCDecimalPartes;
    QRandomGenerator azar(102);
    // Makes zeros alike, since the library's may carry a sign or an exponent that the operators
    // drop.
    const auto llano = [](const ZCDecimal& x) { return x.IsZero() ? ZCDecimal() : x; };
    for (int i = 0; i < 100000; ++i) {
        const ZCDecimal a = Cualquiera(azar);
        // One pair in five is equal or differs by at most 2, which brings about cancellation and
        // ties in the comparison that independent numbers would hardly give.
        const ZCDecimal b = i % 5 ? Cualquiera(azar) : a + azar.bounded(-2, 3);
        _IDEC_flags f = 0;
        // The 0 asks for rounding to nearest, with ties to even. The flags are collected because
        // the functions want them, but are not looked at.
        const ZCDecimal suma = P::De(__bid128_add(P::Bid(a), P::Bid(b), 0, &f));
        const ZCDecimal resta = P::De(__bid128_sub(P::Bid(a), P::Bid(b), 0, &f));
        const ZCDecimal producto = P::De(__bid128_mul(P::Bid(a), P::Bid(b), 0, &f));
        const ZCDecimal cociente = P::De(__bid128_div(P::Bid(a), P::Bid(b), 0, &f));
        const bool menor = __bid128_quiet_less(P::Bid(a), P::Bid(b), &f);
        const QByteArray caso = (a.toString() + "  " + b.toString()).toLatin1();
        QVERIFY2(llano(a + b).toString() == llano(suma).toString(), caso.constData());
        QVERIFY2(llano(a - b).toString() == llano(resta).toString(), caso.constData());
        QVERIFY2(llano(a * b).toString() == llano(producto).toString(), caso.constData());
        // Compared by value, not as text, so the scale of a quotient may differ. 0 / 0 is left out
        // because NaN is not equal to itself.
        QVERIFY2(a / b == cociente || (a.IsZero() && b.IsZero()), caso.constData());
        QVERIFY2((a < b) == menor, caso.constData());
        // Skips division by zero and quotients near or beyond 34 digits, for which % can answer
        // NaN.
        if (!b.IsZero() && abs(cociente) < ZCDecimal("1E+33"))
            QVERIFY2(a % b == P::De(__bid128_fmod(P::Bid(a), P::Bid(b), &f)), caso.constData());
    }
}

void TstDecimales::compara_por_valor()
{
    ZCDecimal nan;
    // Assigning a text is stricter than constructing from it: what follows the 12 makes it NaN,
    // not 12.
    nan = QStringLiteral("12abc");
    QVERIFY(ZCDecimal("1.0") == ZCDecimal("1.00"));
    QVERIFY(ZCDecimal("-0") == ZCDecimal(0));
    // The exponents differ by 30, so the digits have to be brought to the same scale before they
    // are compared.
    QVERIFY(ZCDecimal("1E+30") > ZCDecimal("999999999999999999999999999999"));
    // With NaN, < and > are false but <= and >= are true: they behave as the negation of > and <,
    // not as "less or equal".
    QVERIFY(nan != nan && !(nan < 1) && !(nan > 1) && nan <= 1 && nan >= 1);
    // In a condition a zero of any sign or scale is false, and NaN is true.
    QVERIFY(!ZCDecimal("-0.00") && !nan.IsZero() && (nan && ZCDecimal(1)) && (ZCDecimal(0) || ZCDecimal(2)));
    ZCDecimal n = 9;
    QVERIFY(n++ == 9 && n == 10 && --n == 9);
}

void TstDecimales::muestra_los_decimales_pedidos_data()
{
    QTest::addColumn<QString>("numero");
    QTest::addColumn<int>("decimales");
    QTest::addColumn<bool>("reduce");
    QTest::addColumn<QString>("texto");
    const auto fila = [](const char* numero, int decimales, bool reduce, const char* texto) {
        QTest::addRow("%s, %d", numero, decimales) << numero << decimales << reduce << texto;
    };
    // Halves go away from zero here, unlike in arithmetic: to the even digit this would be 2.34.
    fila("2.345", 2, false, "2.35");
    fila("2.355", 2, false, "2.36");
    fila("7", 3, false, "7.000");
    fila("-0.004", 2, false, "-0.00");
    fila("0", 8, false, "0.00000000");
    // With a number of decimals the text never turns to an exponent, as toString() without
    // arguments would for this value.
    fila("-0.00000012", 8, false, "-0.00000012");
    fila("1E-33", 33, false, "0.000000000000000000000000000000001");
    // With -1 the number keeps its own decimals and is just written out in full.
    fila("1E+2", -1, false, "100");
    // With reduce, trailing zeros go even before the point, and the text may then have an
    // exponent.
    fila("100.00", 2, true, "1E+2");
    fila("1.500", 3, true, "1.5");
    fila("0.000", 3, true, "0");
    fila("1234567890123456789012345678901234", 2, false, "1234567890123456789012345678901234");
    // 33 digits leave room for a single decimal of the two asked for; the row above, with 34, has
    // none left.
    fila("123456789012345678901234567890123", 2, false, "123456789012345678901234567890123.0");
    // Written out, this needs 35 digits, and that gives NaN instead of a rounded number.
    fila("1E+34", 2, false, "NaN");
    fila("Infinity", 2, false, "NaN");
}

void TstDecimales::muestra_los_decimales_pedidos()
{
    QFETCH(QString, numero);
    QFETCH(int, decimales);
    QFETCH(bool, reduce);
    QFETCH(QString, texto);
    ZCDecimal n;
    n = numero;
    QCOMPARE(n.toString(decimales, reduce), texto);
}

void TstDecimales::se_convierte_en_entero_si_cabe_data()
{
    QTest::addColumn<qint32>("i32");
    QTest::addColumn<quint32>("u32");
    QTest::addColumn<qint64>("i64");
    QTest::addColumn<quint64>("u64");
    const auto fila = [](const char* numero, qint32 i32, quint32 u32, qint64 i64, quint64 u64) {
        QTest::newRow(numero) << i32 << u32 << i64 << u64;
    };
    // Decimals are cut off, not rounded.
    fila("2.9", 2, 2, 2, 2);
    fila("-2.9", -2, 0, -2, 0);
    // Each type is judged by itself: too large for qint32, which gives 0, but below 4294967296 and
    // so good for quint32.
    fila("3000000000", 0, 3000000000u, 3000000000, 3000000000);
    fila("-2147483648", INT_MIN, 0, INT_MIN, 0);
    fila("1.5E+3", 1500, 1500, 1500, 1500);
    fila("1.5E-7", 0, 0, 0, 0);
    // The fraction is dropped before the range is checked, so the highest quint64 still fits.
    fila("18446744073709551615.9", 0, 0, 0, std::numeric_limits<quint64>::max());
    fila("-9223372036854775808", 0, 0, std::numeric_limits<qint64>::min(), 0);
    fila("1234567890123456789.012345678901234", 0, 0, 1234567890123456789, 1234567890123456789);
    fila("0E+6000", 0, 0, 0, 0);
    fila("1E+6000", 0, 0, 0, 0);
    fila("Infinity", 0, 0, 0, 0);
}

void TstDecimales::se_convierte_en_entero_si_cabe()
{
    const ZCDecimal n(QTest::currentDataTag());
    QFETCH(qint32, i32);
    QFETCH(quint32, u32);
    QFETCH(qint64, i64);
    QFETCH(quint64, u64);
    QCOMPARE(n.toInt32(), i32);
    QCOMPARE(n.toUInt32(), u32);
    QCOMPARE(n.toInt64(), i64);
    QCOMPARE(n.toUInt64(), u64);
}

void TstDecimales::un_double_guarda_seis_decimales()
{
    QCOMPARE(ZCDecimal(0.1).toString(), QStringLiteral("0.100000"));
    QCOMPARE(ZCDecimal(2.5f).toString(), QStringLiteral("2.500000"));
    // NaN and infinity pass through from a double; they are not turned into 0.
    QVERIFY(ZCDecimal(std::nan("")) != 0 && ZCDecimal(-HUGE_VAL) < 0);
    QRandomGenerator azar(7);
    for (int i = 0; i < 20000; ++i) {
        // Bits at random for any size, and multiples of 1/128 for ties at the sixth decimal.
        double d = (azar.bounded(100000) - 50000) / 128.0;
        // The even rounds keep multiples such as 1/128 = 0.0078125, halfway between two values of
        // six decimals. The odd ones spread in size up to 2^128, about 3.4E+38.
        if (i % 2)
            d = std::ldexp(azar.generateDouble() - 0.5, azar.bounded(-40, 130));
        const QByteArray texto = QByteArray::number(d, 'f', 6);
        // The expected text goes through ZCDecimal too, because a large double has up to 39 digits
        // before the point and both sides must be rounded to 34.
        QCOMPARE(ZCDecimal(d).toString(), ZCDecimal(texto.constData()).toString());
        const ZCDecimal n = Cualquiera(azar);
        QCOMPARE(n.toDouble(), n.toString().toDouble());
    }
}

void TstDecimales::se_guarda_en_22_bytes_data()
{
    QTest::addColumn<QByteArray>("bytes");
    // Four bytes of exponent, then 18 bytes with one decimal digit in each half byte. The last
    // half byte is the sign, C for plus and D for minus; zeros fill the front.
    const auto fila = [](const char* numero, const char* exponente, const char* cifras) {
        QTest::newRow(numero) << QByteArray::fromHex(exponente) +
                                     QByteArray::fromHex(QByteArray(cifras).rightJustified(36, '0'));
    };
    fila("1", "00000000", "1C");
    fila("-1", "00000000", "1D");
    // The exponent is a signed number with the high byte first: FFFFFFFA is -6, and 100000 with
    // six decimals is 0.100000, trailing zeros included.
    fila("0.100000", "FFFFFFFA", "100000C");
    fila("1234567890123456789012345678901234", "00000000", "1234567890123456789012345678901234C");
    // 0x17DF is 6111, the highest exponent.
    fila("1E+6111", "000017DF", "1C");
    fila("Infinity", "78000000", "C");
    fila("-Infinity", "78000000", "D");
}

void TstDecimales::se_guarda_en_22_bytes()
{
    QFETCH(QByteArray, bytes);
    const ZCDecimal n(QTest::currentDataTag());
    QCOMPARE(BytesDecimal(n).toHex(), bytes.toHex());
    QDataStream entrada(bytes);
    ZCDecimal leido;
    entrada >> leido;
    QCOMPARE(leido.toString(), n.toString());
}

void TstDecimales::sobrevive_a_cualquier_byte()
{
    QRandomGenerator azar(1);
    // Characters that numbers are made of, so that many of the random texts are nearly valid. The
    // -1 below leaves out the closing zero of the array.
    static const char kAlgunos[] = "0123456789012345678901234567890..+-eE infaINFINITY";
    for (int i = 0; i < 50000; ++i) {
        QByteArray texto(azar.bounded(60), '\0');
        for (char& c : texto)
            c = i % 2 ? kAlgunos[azar.bounded(int(sizeof kAlgunos) - 1)] : char(azar.generate());
        ZCDecimal n;
        n.setFromByteArray(texto);
        ZCDecimal otro(texto.constData());
        otro.setFromString(QString::fromLatin1(texto));
        // Both ways of reading must agree. NaN would fail here, as it is not equal to itself, so
        // neither may produce it.
        QVERIFY2(n == otro, texto.toHex().constData());
        QCOMPARE(ZCDecimal(n.toString().toLatin1().constData()).toString(), n.toString());

        // The same random bytes now serve as a stored number, often cut short. Whatever comes out
        // must still have a text of normal length and survive being written and read again.
        QDataStream entrada(texto);
        entrada >> n;
        QVERIFY(n.toString().size() <= 42);
        QDataStream guardado(BytesDecimal(n));
        guardado >> otro;
        // Compared as texts, which also works if the bytes gave NaN.
        QCOMPARE(otro.toString(), n.toString());
    }
}

QTEST_GUILESS_MAIN(TstDecimales)
#include "tst_decimales.moc"
