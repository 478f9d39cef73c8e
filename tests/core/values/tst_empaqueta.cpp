/*
 * Checks the functions that pack texts, numbers, dates and times into fixed fields of bytes and
 * unpack them again. Tables and literals fix the exact bytes in hexadecimal, since stored data
 * depends on them. A random test then shows why they look as they do: fields compared with memcmp
 * fall in the same order as their values. The packing calls go through Campo, which supplies the
 * field and notices a write past its end.
 */
#include "core/values/Empaqueta.h"

#include <QDateTime>
#include <QRandomGenerator>
#include <QtTest>

#include <cstring>

using EmpaquetaTexto = void (*)(const QString&, char*, int);
using DesempaquetaTexto = void (*)(QString&, const char*, int);
// Lets the table carry pointers to functions, so that one test serves all the pairs of packing and
// unpacking.
Q_DECLARE_METATYPE(EmpaquetaTexto)
Q_DECLARE_METATYPE(DesempaquetaTexto)

/// What `empaqueta` writes into a field of n bytes; bytes that it leaves alone read EE, and one too many fails.
template<class F>
static QByteArray Campo(int n, F empaqueta)
{
    // The byte after the field is the guard: if it no longer holds EE, the text returned matches
    // no expected bytes and the comparison fails.
    QByteArray campo(n + 1, '\xEE');
    empaqueta(campo.data());
    return campo.endsWith('\xEE') ? campo.left(n) : QByteArray("written beyond the field");
}

static QByteArray Numero(const char* numero, int n, int decimales, bool conSigno)
{
    return Campo(n, [&](char* p) { EmpaquetaNumero(ZCDecimal(numero), p, n, decimales, conSigno); });
}

class TstEmpaqueta : public QObject
{
    Q_OBJECT

private slots:
    void textos_data()
    {
        QTest::addColumn<EmpaquetaTexto>("empaqueta");
        QTest::addColumn<DesempaquetaTexto>("desempaqueta");
        QTest::addColumn<QString>("texto");
        QTest::addColumn<QByteArray>("bytes");
        QTest::addColumn<QString>("vuelta");
        const auto fila = [](EmpaquetaTexto ida, DesempaquetaTexto vuelta, const char* que, const QString& texto,
                             const char* bytes, const QString& leido) {
            QTest::newRow(que) << ida << vuelta << texto << QByteArray(bytes) << leido;
        };
        // Three characters share two bytes as a * 1600 + b * 40 + c. With A = 12, B = 13 and C =
        // 14 that is 19734, or 4d16.
        fila(Empaqueta40, Desempaqueta40, "40, small letters", "abc", "4d16", "ABC");
        // Leading blanks are dropped, and missing characters count as code 0, the blank: 12 * 1600
        // + 13 * 40 + 0 = 19720, or 4d08.
        fila(Empaqueta40, Desempaqueta40, "40, leading blanks", "  AB", "4d080000", "AB");
        fila(Empaqueta40, Desempaqueta40, "40, accents", "ñu", "ae10", "ÑU");
        // Characters outside the alphabet turn into blanks: those at the ends vanish, and the
        // inner one separates A and B.
        fila(Empaqueta40, Desempaqueta40, "40, what it lacks", "@A@B@", "4b0d0000", "A B");
        // Three bytes hold one whole pair, so the 2 is lost and the odd byte is not written at
        // all, which EE shows.
        fila(Empaqueta40, Desempaqueta40, "40, too long, odd field", "ab12", "4d0bee", "AB1");
        fila(Empaqueta40, Desempaqueta40, "40, too short a field", "A", "ee", "");
        fila(Empaqueta40, Desempaqueta40, "40, code of a record", "ab12", "4d0b1900", "AB12");
        fila(Empaqueta40, Desempaqueta40, "40, word of a key", "NIÑO", "a5e3af000000", "NIÑO");
        fila(Empaqueta40, Desempaqueta40, "40, piece of a key", "IÑO", "8794", "IÑO");
        fila(Empaqueta40, Desempaqueta40, "40, short word of a key", "EL", "6e00", "EL");
        fila(Empaqueta40, Desempaqueta40, "40, value of a search key", "A1", "4b780000", "A1");
        // Four characters of six bits share three bytes: A = 34 and B = 35 give the bits 100010
        // 100011, and zeros follow.
        fila(Empaqueta64, Desempaqueta64, "64", "AB", "8a3000", "AB");
        // Five bytes hold one group of three, so the x does not fit and two bytes stay untouched.
        // The accent of á is lost, but ñ is a letter of its own.
        fila(Empaqueta64, Desempaqueta64, "64, odd field", "ábñ.x", "8a3c49eeee", "ABÑ.");
        // Eight characters of seven bits share seven bytes, and small letters stay distinct.
        fila(Empaqueta128, Desempaqueta128, "128", "Aa", "3c8c0000000000", "Aa");
        // ª has the highest code, 127, so all 56 bits are set. The spare byte is cleared here,
        // while the alphabets of 40 and 64 leave it alone.
        fila(Empaqueta128, Desempaqueta128, "128, all bits", "ªªªªªªªª", "ffffffffffffff00", "ªªªªªªªª");
        fila(Empaqueta128, Desempaqueta128, "128, too short a field", "A", "0000", "");
        // One byte per character. The leading blank is kept, unlike in the alphabet of 40.
        fila(Empaqueta256, Desempaqueta256, "256", " Aé€", "001e3cc80000", " Aé€");
        // This Greek capital appears under two codes; packing uses the first one, 240.
        fila(Empaqueta256, Desempaqueta256, "256, a letter that stands twice", "Β", "f0", "Β");
        // The euro sign does not exist in Latin-1 and becomes a zero byte, as does the blank after
        // it; both are gone when read back.
        fila(EmpaquetaLatin1, DesempaquetaLatin1, "Latin-1", "Óñ€ ", "d3f100000000", "Óñ");
        fila(EmpaquetaLatin1, DesempaquetaLatin1, "Latin-1, inner zero", QString("a") + QChar(0) + "b", "610062",
             QString("a") + QChar(0) + "b");
        // Two bytes per character, high byte first. The fifth byte cannot hold half a character
        // and is cleared.
        fila(EmpaquetaUtf16, DesempaquetaUtf16, "UTF-16, odd field", "a€b", "006120ac00", "a€");
        // All three characters are written, but reading stops at the zero, whereas Latin-1 above
        // reads past it.
        fila(EmpaquetaUtf16, DesempaquetaUtf16, "UTF-16, inner zero", QString("a") + QChar(0) + "b", "006100000062",
             "a");
    }
    void textos()
    {
        QFETCH(EmpaquetaTexto, empaqueta);
        QFETCH(DesempaquetaTexto, desempaqueta);
        QFETCH(QString, texto);
        QFETCH(QByteArray, bytes);
        QFETCH(QString, vuelta);
        // Two hexadecimal digits make a byte, so the expected bytes also fix the size of the
        // field.
        const int n = bytes.size() / 2;
        const QByteArray campo = Campo(n, [&](char* p) { empaqueta(texto, p, n); });
        QCOMPARE(campo.toHex(), bytes);
        // The variable still holds the original text, so an unpacking that forgets to clear it
        // fails in the rows that expect an empty one.
        desempaqueta(texto, campo.constData(), n);
        QCOMPARE(texto, vuelta);
    }

    void numeros()
    {
        const auto entero = [](auto numero, int n) {
            return Campo(n, [&](char* p) { EmpaquetaNumero(numero, p, n); }).toHex();
        };
        // Signed types have their top bit flipped so that negatives sort before positives as
        // unsigned bytes: -1 is ffff and becomes 7fff, and 0 becomes 8000.
        QCOMPARE(entero(-1, 2), QByteArray("7fff"));
        QCOMPARE(entero(0, 2), QByteArray("8000"));
        QCOMPARE(entero(1LL, 2), QByteArray("8001"));
        // An unsigned type is stored as it is, high byte first. In the next line a number too
        // large for the field keeps its low bytes.
        QCOMPARE(entero(7u, 4), QByteArray("00000007"));
        QCOMPARE(entero(0x123456789aULL, 4), QByteArray("3456789a"));

        // Stored as a whole number of hundredths: 1234 is 4d2, with the top bit set for the sign.
        QCOMPARE(Numero("12.34", 4, 2, true).toHex(), QByteArray("800004d2"));
        QCOMPARE(Numero("-1.5", 3, 2, true).toHex(), QByteArray("7fff6a"));
        // 123.9 hundredths are cut to 123, or 7b, not rounded.
        QCOMPARE(Numero("1.239", 2, 2, true).toHex(), QByteArray("807b"));
        QCOMPARE(Numero("327.67", 2, 2, true).toHex(), QByteArray("ffff"));
        QCOMPARE(Numero("-327.67", 2, 2, true).toHex(), QByteArray("0001"));
        QCOMPARE(Numero("1E+3", 2, 0, false).toHex(), QByteArray("03e8"));
        // The field is wider than 64 bits, so the sign has to reach through all ten bytes.
        QCOMPARE(Numero("-1", 10, 0, true).toHex(), QByteArray("7fffffffffffffffffff"));
        QCOMPARE(Numero("Infinity", 2, 0, true).toHex(), QByteArray("0000"));

        const auto lee = [](const char* hex, int decimales, bool conSigno) {
            const QByteArray campo = QByteArray::fromHex(hex);
            // Starts at 7 so that a value left unchanged would be seen.
            ZCDecimal n = 7;
            DesempaquetaNumero(n, campo.constData(), campo.size(), decimales, conSigno);
            return n.toString();
        };
        // 0x300c is 12300, or 123.00 with two decimals; trailing zeros are removed on reading.
        QCOMPARE(lee("8000300c", 2, true), QStringLiteral("123"));
        QCOMPARE(lee("80003039", 2, true), QStringLiteral("123.45"));
        QCOMPARE(lee("3034", 2, false), QStringLiteral("123.4"));
        QCOMPARE(lee("7fffffffffffffffffff", 2, true), QStringLiteral("-0.01"));
        // All zero bytes read as 0 even in a signed field, where the flipped top bit would
        // otherwise make them -327.68.
        QCOMPARE(lee("0000", 2, true), QStringLiteral("0"));
        // 2^128 - 1 has 39 digits, so the result is rounded to the 34 that a ZCDecimal holds.
        QCOMPARE(lee("ffffffffffffffffffffffffffffffff", 2, false),
                 QStringLiteral("3.402823669209384634633746074317682E+36"));
        int corto = 7;
        DesempaquetaNumero(corto, "\0\0", 2);
        QCOMPARE(corto, 0);
    }

    void fechas_y_horas()
    {
        // In UTC, so that the packed seconds do not depend on the zone of the machine.
        const QDateTime tiempo(QDate(2024, 3, 15), QTime(13, 45, 30), Qt::UTC);
        // Year * 512 + month * 32 + day: 2024 * 512 + 3 * 32 + 15 = 1036399, or 0fd06f.
        QCOMPARE(Campo(3, [&](char* p) { EmpaquetaFecha(tiempo.date(), p); }).toHex(), QByteArray("0fd06f"));
        // Seconds since midnight, 49530.
        QCOMPARE(Campo(3, [&](char* p) { EmpaquetaHora(tiempo.time(), p); }).toHex(), QByteArray("00c17a"));
        QCOMPARE(Campo(4, [&](char* p) { EmpaquetaDateTime(tiempo, p); }).toHex(), QByteArray("65f450fa"));
        QCOMPARE(Campo(3, [&](char* p) { EmpaquetaFecha(QDate(), p); }).toHex(), QByteArray("000000"));
        // An empty QTime answers -1 for hour, minute and second: -3600 - 60 - 1 = -3661, whose low
        // three bytes are fff1b3. It therefore sorts after the real times.
        QCOMPARE(Campo(3, [&](char* p) { EmpaquetaHora(QTime(), p); }).toHex(), QByteArray("fff1b3"));
        QCOMPARE(Campo(4, [&](char* p) { EmpaquetaDateTime(QDateTime(), p); }).toHex(), QByteArray("ffffffff"));
        QDate fecha(1, 1, 1);
        DesempaquetaFecha(fecha, "\0\0\0");
        QVERIFY(fecha.isNull());
        QTime hora(1, 1);
        DesempaquetaHora(hora, "\xff\xf1\xb3");
        QVERIFY(hora.isNull());
        QDateTime vuelta;
        DesempaquetaDateTime(vuelta, "\xff\xff\xff\xff");
        // An empty date-time does not come back as empty: its four bytes are also the highest
        // number of seconds, and reading gives that moment.
        QCOMPARE(vuelta, QDateTime(QDate(2106, 2, 7), QTime(6, 28, 15), Qt::UTC));
    }

    void alfabetos()
    {
        QCOMPARE(GetCodeCharAlfa40(u'Ñ'), 27);
        // The lookup is strict; small letters become capitals only when a text is packed or
        // adjusted.
        QCOMPARE(GetCodeCharAlfa40(u'a'), -1);
        QCOMPARE(GetCodeCharAlfa64(QChar(0)), -1);
        QCOMPARE(GetCodeCharAlfa256(QChar(0x392)), 240);
        QCOMPARE(GetCharAlfa128(127), QChar(0xAA));
        // A code outside the alphabet gives a blank.
        QCOMPARE(GetCharAlfa40(40), QChar(' '));
        QCOMPARE(GetCharAlfa256(-1), QChar(' '));
        // Codes and characters must match both ways. Code 242 is the one exception, because its
        // character is found first at 240.
        for (int i = 0; i < 256; ++i)
            QCOMPARE(GetCodeCharAlfa256(GetCharAlfa256(i)), i == 242 ? 240 : i);
        // An empty text belongs to the alphabet, and a size that names no alphabet accepts
        // nothing.
        QVERIFY(IsCharDelSet(40, "A-1") && IsCharDelSet(64, "") && !IsCharDelSet(40, "Aé") && !IsCharDelSet(41, "A"));
        // The result is a position in the text: é and the small a are not in the alphabet, so B at
        // 2 is the first.
        QCOMPARE(GetFirstCharDelSet(40, "éaB"), 2);
        QCOMPARE(GetFirstCharDelSet(40, "éa"), -1);
        QString texto = "  @Él niño_ ";
        AjustaStringToAlfa40(texto);
        QCOMPARE(texto, QString("EL NIÑO"));
    }

    /// Compared as unsigned bytes, packed values stand in the order of the values, and they read back.
    void el_orden_de_los_bytes_es_el_de_los_valores()
    {
        QRandomGenerator azar(104);
        // True when the bytes of a and b are ordered as `orden`, which is below, equal to or above 0.
        const auto concuerda = [](const QByteArray& a, const QByteArray& b, int orden) {
            // memcmp compares unsigned bytes. Both fields must have the same size, as only the
            // first one's is used.
            const int c = std::memcmp(a.constData(), b.constData(), size_t(a.size()));
            return (c < 0) == (orden < 0) && (c > 0) == (orden > 0);
        };
        const auto signo = [](const auto& a, const auto& b) { return a < b ? -1 : b < a ? 1 : 0; };

        struct Alfabeto
        {
            // How many characters the alphabet has; the codes run from 0 to n - 1.
            int n;
            EmpaquetaTexto ida;
            DesempaquetaTexto vuelta;
            QChar (*caracter)(int);
            int (*codigo)(QChar);
            // Size of the field, enough for at least the six characters that a text can have here.
            int bytes;
        };
        const Alfabeto alfabetos[] = {{40, Empaqueta40, Desempaqueta40, GetCharAlfa40, GetCodeCharAlfa40, 4},
                                      {64, Empaqueta64, Desempaqueta64, GetCharAlfa64, GetCodeCharAlfa64, 6},
                                      {128, Empaqueta128, Desempaqueta128, GetCharAlfa128, GetCodeCharAlfa128, 7},
                                      {256, Empaqueta256, Desempaqueta256, GetCharAlfa256, GetCodeCharAlfa256, 6}};
        for (int i = 0; i < 20000; ++i) {
            const Alfabeto& alfa = alfabetos[i % 4];
            // Two texts that share their beginning, as long as the field at most.
            QString textos[2];
            for (QString& t : textos) {
                // For the second text this copies up to three characters of the first, so that the
                // difference often lies inside a group of characters packed together. The first
                // text is still empty and stays so.
                t = textos[0].left(azar.bounded(4));
                // The limit is drawn anew in each round and is 6 at most, so no text outgrows its
                // field.
                while (t.size() < azar.bounded(1, 7))
                    t += alfa.caracter(azar.bounded(t.isEmpty() ? 1 : 0, alfa.n));
                // Blanks at the end cannot be told from the filling of the field.
                while (t.endsWith(' '))
                    t.chop(1);
            }
            QByteArray campos[2];
            for (int j = 0; j < 2; ++j) {
                campos[j] = Campo(alfa.bytes, [&](char* p) { alfa.ida(textos[j], p, alfa.bytes); });
                QString vuelta;
                alfa.vuelta(vuelta, campos[j].constData(), alfa.bytes);
                QCOMPARE(vuelta, textos[j]);
            }
            // The expected order is that of the codes, which differs from the order of QChar, for
            // example for Ñ.
            const auto codigos = [&](const QString& t) {
                QVector<int> codigos;
                for (QChar c : t)
                    codigos << alfa.codigo(c);
                return codigos;
            };
            const QVector<int> a = codigos(textos[0]), b = codigos(textos[1]);
            const int orden = std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end())   ? -1
                              : std::lexicographical_compare(b.begin(), b.end(), a.begin(), a.end()) ? 1
                                                                                                     : 0;
            QVERIFY2(concuerda(campos[0], campos[1], orden), qPrintable(textos[0] + " / " + textos[1]));

            // Numbers of 1 to 10 bytes with 0 to 4 decimals.
            const int n = azar.bounded(1, 11), decimales = azar.bounded(5);
            const bool conSigno = azar.bounded(2);
            ZCDecimal numeros[2];
            for (int j = 0; j < 2; ++j) {
                // For one byte the shift is 57 to 63, which leaves at most 7 bits, so the number
                // also fits with a sign. Wide fields get up to 63 bits.
                ZCDecimal x = azar.generate64() >> azar.bounded(64 - std::min(63, 8 * n - 1), 64);
                if (conSigno && azar.bounded(2))
                    x = -x;
                // Moves the point without losing digits, so the number has no more decimals than
                // the field can keep.
                for (int d = 0; d < decimales; ++d)
                    x /= 10;
                numeros[j] = x;
                campos[j] = Campo(n, [&](char* p) { EmpaquetaNumero(x, p, n, decimales, conSigno); });
                // x is overwritten with what was read; the original is already kept in numeros.
                DesempaquetaNumero(x, campos[j].constData(), n, decimales, conSigno);
                QCOMPARE(x.toString(), numeros[j].toString());
            }
            QVERIFY(concuerda(campos[0], campos[1], signo(numeros[0], numeros[1])));

            // Empty dates come first, empty times and date-times last.
            QDate fechas[2];
            QTime horas[2];
            QDateTime tiempos[2];
            QByteArray deFecha[2], deHora[2], deTiempo[2];
            for (int j = 0; j < 2; ++j) {
                // One round in eight leaves all three empty together, which is why a single test
                // for emptiness serves times and date-times below.
                if (azar.bounded(8)) {
                    // 11900000 days reach about the year 32581. The year has 15 bits in the three
                    // bytes, so it has to stay below 32768.
                    fechas[j] = QDate(1, 1, 1).addDays(azar.bounded(11900000));
                    horas[j] = QTime(0, 0).addSecs(azar.bounded(86400));
                    tiempos[j] = QDateTime::fromSecsSinceEpoch(azar.generate() - 1u);
                }
                deFecha[j] = Campo(3, [&](char* p) { EmpaquetaFecha(fechas[j], p); });
                deHora[j] = Campo(3, [&](char* p) { EmpaquetaHora(horas[j], p); });
                deTiempo[j] = Campo(4, [&](char* p) { EmpaquetaDateTime(tiempos[j], p); });
                QDate fecha;
                DesempaquetaFecha(fecha, deFecha[j].constData());
                QCOMPARE(fecha, fechas[j]);
                QTime hora;
                DesempaquetaHora(hora, deHora[j].constData());
                QCOMPARE(hora, horas[j]);
            }
            // Is 1 if only the first is empty and -1 if only the second is. Qt puts empty times
            // first while their bytes come last, so this overrides its order. Dates need no such
            // rule: empty ones come first in both.
            const int vacios = int(horas[0].isNull()) - int(horas[1].isNull());
            QVERIFY(concuerda(deFecha[0], deFecha[1], signo(fechas[0], fechas[1])));
            QVERIFY(concuerda(deHora[0], deHora[1], vacios ? vacios : signo(horas[0], horas[1])));
            QVERIFY(concuerda(deTiempo[0], deTiempo[1], vacios ? vacios : signo(tiempos[0], tiempos[1])));
        }
    }
};

QTEST_GUILESS_MAIN(TstEmpaqueta)
#include "tst_empaqueta.moc"
