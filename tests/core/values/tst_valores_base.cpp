/*
 * Checks the basic value types and the readers that take them from a QDataStream: byte buffers,
 * lists of choices, bounded counts, dates and variants. The stream tests write a value or give raw
 * bytes, read them back and then look at the stream's status as well, because a reader reports bad
 * input there and returns an empty or cut value. The date and variant tests set the same version
 * on both ends, since the layout depends on it.
 */
#include "core/values/Flujo.h"
#include "core/values/ZCBuffer.h"
#include "core/values/ZCEnumList.h"

#include <QTimeZone>
#include <QtTest>

class TestValoresBase : public QObject
{
    Q_OBJECT
private slots:
    void buffersKeepTheirBytes()
    {
        ZCBuffer b(3, 'x');
        b.resize(5);
        // Growing adds zero bytes. The length is given because a QByteArray made from a plain
        // literal would end at the first zero.
        QCOMPARE(b.GetBytes(), QByteArray("xxx\0\0", 5));
        b.setAt(4, 'y');
        const ZCBuffer copia = b;
        b.fill('z');
        QCOMPARE(b.GetBytes(), QByteArray("zzzzz"));
        QCOMPARE(copia.GetBytes(), QByteArray("xxx\0y", 5));
        b.fill('a', 3);
        QCOMPARE(b.GetBytes(), QByteArray("aaa"));
        b.fill('a', -7);
        QCOMPARE(b.size(), 0);
        QCOMPARE(ZCBuffer(-3, 'x').size(), 0);
        b.resize(-1);
        QCOMPARE(b.size(), 0);
    }

    void buffersAreOrderedByUnsignedBytes()
    {
        QList<ZCBuffer> orden;
        // Listed in ascending order, so the index tells what each comparison has to give. With
        // signed bytes "\x80" would be -128 and come first of the non-empty ones; a prefix such as
        // "AB" goes before "ABC".
        for (const char* bytes : {"", "AA", "AB", "ABC", "\x7f", "\x80"})
            orden.append(ZCBuffer(QByteArray(bytes)));
        for (int i = 0; i < orden.size(); ++i)
            for (int j = 0; j < orden.size(); ++j) {
                const ZCBuffer &a = orden.at(i), &b = orden.at(j);
                QVERIFY((a < b) == (i < j) && (a <= b) == (i <= j) && (a > b) == (i > j) && (a >= b) == (i >= j));
                QVERIFY((a == b) == (i == j) && (a != b) == (i != j));
            }
    }

    void buffersAreStreamed()
    {
        QByteArray bytes;
        QDataStream salida(&bytes, QIODevice::WriteOnly);
        salida << ZCBuffer(QByteArray("abc")) << ZCBuffer();
        // A big-endian length of 32 bits, 3, then the bytes; an empty buffer is just the length 0.
        QCOMPARE(bytes, QByteArray::fromHex("0000000361626300000000"));
        ZCBuffer b(9, 'x');
        QDataStream s(bytes);
        s >> b;
        QCOMPARE(b.GetBytes(), QByteArray("abc"));
        s >> b;
        QCOMPARE(b.size(), 0);
        QCOMPARE(s.status(), QDataStream::Ok);

        // A false size takes no memory.
        QDataStream corto(QByteArray::fromHex("7fffffff6162"));
        corto >> b;
        QCOMPARE(b.GetBytes(), QByteArray("ab"));
        QCOMPARE(corto.status(), QDataStream::ReadPastEnd);
    }

    void choicesAreSortedByText()
    {
        ZCEnumList lista;
        for (const auto& [texto, valor] :
             std::initializer_list<std::pair<const char*, int>>{{"b", 1}, {"a", 2}, {"b", 3}, {"Z", 4}})
            lista.addItem(texto, valor);
        lista.Sort();
        QCOMPARE(lista.textos, (QStringList{"Z", "a", "b", "b"}));
        // Capitals go before small letters, as in their codes. Of the two equal "b" the one added
        // last comes first, so 3 stands before 1.
        QCOMPARE(lista.valores, (QVariantList{4, 2, 3, 1}));
        lista.addItemNinguno(0);
        lista.addItemNinguna(0);
        QCOMPARE(lista.textos.mid(4), (QStringList{".Ninguno", ".Ninguna"}));
    }

    void countsFromStreamsAreBounded()
    {
        // A count of 2 and eight bytes after it. With at least 4 bytes an element they suffice;
        // with 5 they would need 10, so the count is refused as 0.
        const QByteArray bytes = QByteArray::fromHex("00000002"
                                                     "0000000100000002");
        QDataStream bueno(bytes), malo(bytes), negativo(QByteArray::fromHex("ffffffff"));
        QCOMPARE(LeeCuenta<qint32>(bueno, 4), 2);
        QCOMPARE(LeeCuenta<qint32>(malo, 5), 0);
        QCOMPARE(malo.status(), QDataStream::ReadCorruptData);
        QCOMPARE(LeeCuenta<qint32>(negativo), 0);
        QCOMPARE(negativo.status(), QDataStream::ReadCorruptData);
    }

    void datesAndTimesAreRead()
    {
        const QDate fecha(2024, 3, 15);
        const QTime hora(13, 45, 30);
        for (const int version : {int(QDataStream::Qt_4_0), int(QDataStream::Qt_5_0), VersionFlujo})
            for (const QDateTime& fechaHora :
                 {QDateTime(), QDateTime(fecha, hora), QDateTime(fecha, hora, Qt::UTC),
                  QDateTime(fecha, hora, Qt::OffsetFromUTC, 7200), QDateTime(fecha, hora, QTimeZone("Asia/Tokyo"))}) {
                // The enum runs from local time through UTC to offset and zone, so this skips the
                // last two.
                if (version < VersionFlujo && fechaHora.timeSpec() > Qt::UTC)
                    continue; // older than these
                QByteArray bytes;
                QDataStream salida(&bytes, QIODevice::WriteOnly), entrada(&bytes, QIODevice::ReadOnly);
                salida.setVersion(version);
                entrada.setVersion(version);
                salida << fechaHora;
                const QDateTime leida = LeeFechaHora(entrada);
                QCOMPARE(leida, fechaHora);
                // Equal moments compare as equal whatever their time spec, so it is checked on its
                // own.
                QCOMPARE(leida.timeSpec(), fechaHora.timeSpec());
                QVERIFY(entrada.status() == QDataStream::Ok && entrada.atEnd());
            }
        // What the time refers to is none of Qt's.
        for (const int version : {int(QDataStream::Qt_5_0), VersionFlujo}) {
            QDataStream entrada(QByteArray::fromHex("0000000000258ed90179826a6a"));
            entrada.setVersion(version);
            QVERIFY(LeeFechaHora(entrada).isNull());
            QCOMPARE(entrada.status(), QDataStream::ReadCorruptData);
        }
    }

    void onlyExpectedVariantsAreRead()
    {
        for (const int version : {int(QDataStream::Qt_4_0), VersionFlujo, int(QDataStream::Qt_DefaultCompiledVersion)})
            for (const QVariant& valor : {QVariant(), QVariant("text"), QVariant(7), QVariant(QVariantList{1})}) {
                QByteArray bytes;
                QDataStream salida(&bytes, QIODevice::WriteOnly), entrada(&bytes, QIODevice::ReadOnly);
                salida.setVersion(version);
                entrada.setVersion(version);
                // The 5 marks the place after the variant: it comes out right only if exactly the
                // variant's bytes were consumed.
                salida << valor << 5;
                const bool esperado = valor.type() != QVariant::List;
                // An invalid variant passes although its type is not in the list; the QVariantList
                // is refused and comes back invalid.
                QCOMPARE(LeeVariante(entrada, {QMetaType::QString, QMetaType::Int}), esperado ? valor : QVariant());
                QCOMPARE(entrada.status(), esperado ? QDataStream::Ok : QDataStream::ReadCorruptData);
                int siguiente = 0;
                entrada >> siguiente;
                if (esperado)
                    QCOMPARE(siguiente, 5);
            }
    }
};

QTEST_GUILESS_MAIN(TestValoresBase)
#include "tst_valores_base.moc"
