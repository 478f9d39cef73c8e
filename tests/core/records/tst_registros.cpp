/*
 * Checks ZCRegistro, the record of a table: fields are set and read as text, numbers, dates and
 * objects, and the buffer, the streams and the index keys that come out are compared byte by byte.
 * A table is built in a CajaDePrueba with PonCampo and PonIndice before the record is made,
 * because a record keeps the layout that the table had at that moment. Keys exist once
 * CalcularClaves or CalcularModClaves has run for the index; the helper Claves then reads them.
 * Further tests cover pictures and texts in objects, changes of the table's design and fields with
 * impossible lengths.
 */
#include "TablasDePrueba.h"

#include "core/records/Claves.h"
#include "core/records/ZCRegistro.h"
#include "core/values/Flujo.h"
#include "core/values/Imagenes.h"

#include <QBuffer>
#include <QTest>
#include <QVariant>
#include <QtEndian>

/// Buffers, values and keys to the byte. They are what databases hold.
class tst_registros : public QObject
{
    Q_OBJECT
private slots:
    void bytes();
    void numeros_data();
    void numeros();
    void conversiones();
    void vacios();
    void siguienteCodigo_data();
    void siguienteCodigo();
    void claves();
    void alternativas();
    void partesConvertidas();
    void diferencia();
    void clavesParaBuscar_data();
    void clavesParaBuscar();
    void objetos();
    void imagenes();
    void loGrandeSeGuardaEntero();
    void imagenesDentroDeOtras();
    void disenoSigueALaTabla();
    void cajaDanada();
};

namespace {

// Its fields take 4, 6, 3 and 3 bytes; the record puts one byte in front, which makes the 17 that
// bytes() expects.
ZCMapObjeto* TablaT(CajaDePrueba& caja)
{
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"ID", tcAlfa40, 4});
    PonCampo(tabla, {"NAME", tcAlfaLatin1, 6});
    PonCampo(tabla, {"PRECIO", tcNumerico, 3, 2, true});
    PonCampo(tabla, {"FECHA", tcFecha, 3});
    return tabla;
}

QByteArray Bytes(const ZCRegistro& registro, int i)
{
    QByteArray bytes;
    registro.GetCampoBuffer(i, bytes);
    return Hex(bytes);
}

// Reads what the last calculation left for index k, so CalcularClaves or CalcularModClaves has to
// be called before. Where an index allows a key more than once, the key includes the four bytes of
// the record number; a unique index gives the key alone.
QStringList Claves(ZCRegistro& registro, int k, bool viejas = false)
{
    QStringList claves;
    const ZCKeydirArray* entradas = viejas ? registro.GetVieKeydirArray(k) : registro.GetKeydirArray(k);
    for (unsigned int i = 0; i < entradas->count(); ++i)
        claves.append(QString::fromLatin1(Hex(entradas->GetClave(i))));
    return claves;
}

QByteArray GuardaRegistro(const ZCRegistro& registro)
{
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(VersionFlujo);
    registro.SaveBinary(salida);
    return bytes;
}

bool CargaRegistro(ZCRegistro& registro, const QByteArray& bytes)
{
    QDataStream entrada(bytes);
    entrada.setVersion(VersionFlujo);
    return registro.LoadBinary(entrada);
}

} // namespace

void tst_registros::bytes()
{
    CajaDePrueba caja;
    ZCRegistro registro(TablaT(caja));
    QCOMPARE(registro.Longitud(), 17);
    QVERIFY(registro.IsEmpty());
    registro.SetCampo(0, QStringLiteral("ab12"));
    registro.SetCampo(1, QStringLiteral("Óñ"));
    registro.SetCampo(2, ZCDecimal("-1.5"));
    registro.SetCampo(3, QDate(2024, 3, 15));
    registro.SetDir(5);
    // After a byte 00 come the fields. In tcAlfa40 three characters share two bytes: a, b and 1
    // count as 12, 13 and 3, and 12*1600 + 13*40 + 3 = 19723, which is 4D0B. Signed numbers are
    // stored with an offset that makes them sort as bytes: -1.50 is -150, and 800000 - 96 in
    // hexadecimal gives 7FFF6A. The date is 2024*512 + 3*32 + 15 = 1036399, or 0FD06F.
    const QByteArray buffer = "00"
                              "4D0B1900"
                              "D3F100000000"
                              "7FFF6A"
                              "0FD06F";
    QCOMPARE(Hex(registro.GetBuffer()), buffer);
    QVERIFY(registro.HaCambiado(0) && !registro.HaCambiado(7));

    const QByteArray flujo = GuardaRegistro(registro);
    // The stream has the record number 5, the length 17 (hexadecimal 11), the buffer and a last
    // 00, as there are no objects to send.
    QCOMPARE(Hex(flujo), "00000005"
                         "00000011" +
                             buffer + "00");
    ZCRegistro otro(registro.GetTabla());
    QVERIFY(CargaRegistro(otro, flujo));
    QCOMPARE(otro.GetDir(), 5u);
    QVERIFY(otro == registro && !otro.HaCambiado(0));
    // A stream that ends early must leave an empty record with number 0, with nothing of what had
    // been read so far or of the record before.
    for (int n = 0; n < flujo.size(); ++n) {
        QVERIFY(!CargaRegistro(otro, flujo.left(n)));
        QVERIFY(otro.IsEmpty() && !otro.GetDir());
    }
    // This stream is whole in itself, 16 bytes as it says, but the table's records have 17.
    QVERIFY(!CargaRegistro(otro, QByteArray::fromHex("00000005"
                                                     "00000010" +
                                                     buffer.left(32) + "00")));
    QVERIFY(otro.IsEmpty());
}

void tst_registros::numeros_data()
{
    QTest::addColumn<QString>("valor");
    QTest::addColumn<double>("maximo");
    QTest::addColumn<QByteArray>("bytes");
    // The numbers have two bytes and two decimals and are stored as value*100 plus hexadecimal
    // 8000: 1.239 is cut to 123, which gives 807B. 400 would be 40000, beyond the 32767 that fits,
    // and ends at FFFF. The smallest is 0001, because 0000 means empty.
    QTest::newRow("cut") << "1.239" << 0. << QByteArray("807B");
    QTest::newRow("too large") << "400" << 0. << QByteArray("FFFF");
    QTest::newRow("too small") << "-400" << 0. << QByteArray("0001");
    QTest::newRow("beyond all digits") << "1E+50" << 0. << QByteArray("FFFF");
    QTest::newRow("zero") << "0" << 0. << QByteArray("8000");
    QTest::newRow("empty") << "" << 0. << QByteArray("0000");
    // The limits go from 1 to 9, so 12 becomes 9.00: 900 is 384 in hexadecimal, with the offset
    // 8384.
    QTest::newRow("limits in force") << "12" << 9. << QByteArray("8384");
}

void tst_registros::numeros()
{
    QFETCH(QString, valor);
    QFETCH(double, maximo);
    QFETCH(QByteArray, bytes);
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    ZCMapObjeto* campo = PonCampo(tabla, {"N", tcNumerico, 2, 2, true});
    if (maximo > 0) {
        *static_cast<double*>(campo->GetDataPropiedad(Campo_Minimo)) = 1;
        *static_cast<double*>(campo->GetDataPropiedad(Campo_Maximo)) = maximo;
        campo->SetModified();
    }
    ZCRegistro registro(tabla);
    registro.SetCampo(0, valor);
    QCOMPARE(Bytes(registro, 0), bytes);
    registro.SetCampo(0, ZCDecimal() / ZCDecimal());
    QCOMPARE(Bytes(registro, 0), QByteArray("0000"));
}

void tst_registros::conversiones()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"TEXTO", tcAlfa256, 40});
    PonCampo(tabla, {"NUMERO", tcNumerico, 9, 2, true});
    PonCampo(tabla, {"FECHA", tcFecha, 3});
    PonCampo(tabla, {"HORA", tcHora, 3});
    PonCampo(tabla, {"TIEMPO", tcTiempo, 4});
    PonCampo(tabla, {"SI", tcBooleano, 1});
    ZCRegistro registro(tabla);
    const QDateTime momento(QDate(2024, 3, 15), QTime(13, 45, 30));
    const auto texto = [&registro](int i) {
        QString valor;
        registro.GetCampo(i, valor);
        return valor;
    };

    // What a field gives as text, the same field and a text field take back.
    registro.SetCampo(1, QStringLiteral("-12.5"));
    registro.SetCampo(2, momento.date());
    registro.SetCampo(3, momento.time());
    registro.SetCampo(4, momento);
    registro.SetCampo(5, true);
    const QByteArray lleno = registro.GetBuffer();
    const QStringList textos{"", "-12.50", "2024-03-15", "13:45:30", "2024-03-15T13:45:30", "1"};
    for (int i = 1; i < 6; ++i) {
        QCOMPARE(texto(i), textos.at(i));
        registro.SetCampo(i, texto(i));
        ZCDato valor;
        registro.GetCampo(i, valor);
        registro.SetCampo(i, valor);
        registro.SetCampo(0, valor);
        // The field writes its two decimals, -12.50, but a ZCDato carries the bare number, so the
        // text field gets -12.5.
        QCOMPARE(texto(0), i == 1 ? QStringLiteral("-12.5") : textos.at(i));
        registro.ClearCampo(0);
        QCOMPARE(registro.GetBuffer(), lleno);
    }
    QString conFormato;
    registro.GetCampo(2, conFormato, QStringLiteral("d/M/yyyy"));
    QCOMPARE(conFormato, QStringLiteral("15/3/2024"));

    QVariant variante;
    registro.GetCampo(5, variante);
    QCOMPARE(variante, QVariant(true));
    registro.GetCampo(1, variante);
    QCOMPARE(variante, QVariant(-12.5));
    QDate fecha;
    registro.GetCampo(4, fecha);
    QCOMPARE(fecha, momento.date());

    for (const char* si : {"sí", "True", " verdadero", "yes", "3"}) {
        // Back to false each time, so that a word that is not understood cannot pass on the
        // strength of the one before.
        registro.SetCampo(5, false);
        registro.SetCampo(5, QString::fromUtf8(si));
        QVERIFY2(!registro.IsEmpty(5), si);
    }
    registro.SetCampo(5, QStringLiteral("no"));
    QVERIFY(registro.IsEmpty(5));
    registro.SetCampo(1, true);
    QCOMPARE(texto(1), QStringLiteral("1.00"));
    // A text that is too long is cut; an unknown position neither reads nor writes.
    registro.SetCampo(0, QString(50, 'x'));
    QCOMPARE(texto(0), QString(40, 'x'));
    const QByteArray antes = registro.GetBuffer();
    registro.SetCampo(6, QStringLiteral("x"));
    registro.SetCampo(-1, 3);
    QCOMPARE(registro.GetBuffer(), antes);
    QCOMPARE(texto(6), QString());
}

void tst_registros::vacios()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"N", tcNumerico, 2, 0, true});
    PonCampo(tabla, {"FECHA", tcFecha, 3});
    PonCampo(tabla, {"HORA", tcHora, 3});
    PonCampo(tabla, {"TIEMPO", tcTiempo, 4});
    ZCRegistro registro(tabla);
    ZCDato valor;
    // Read as a ZCDato, an empty number gives 0, a time midnight and a moment second 0 of 1970,
    // while a date stays null.
    registro.GetCampo(0, valor);
    QCOMPARE(valor, ZCDato(0));
    registro.GetCampo(1, valor);
    QVERIFY(valor.GetFecha().isNull());
    registro.GetCampo(2, valor);
    QCOMPARE(valor.GetHora(), QTime(0, 0));
    registro.GetCampo(3, valor);
    QCOMPARE(valor.GetTiempo().toTime_t(), 0u);
    QVariant paraVer;
    registro.GetCampo(3, paraVer);
    QVERIFY(paraVer.isNull()); // and no day of 1970
    // A number that is 0 is not the same as none.
    registro.SetCampo(0, 0);
    QVERIFY(!registro.IsEmpty(0));
    registro.SetCampo(1, QDate());
    registro.SetCampo(2, QTime());
    registro.SetCampo(3, QDateTime());
    // The number 0 is stored as 8000 and differs from the 0000 of an empty field. A null QTime has
    // -1 as hour, minute and second, and -3600 - 60 - 1 = -3661 is FFF1B3 in three bytes; IsEmpty
    // has to take that for empty as well.
    QCOMPARE(Hex(registro.GetBuffer()), QByteArray("00"
                                                   "8000"
                                                   "000000"
                                                   "FFF1B3"
                                                   "00000000"));
    QVERIFY(registro.IsEmpty(1) && registro.IsEmpty(2) && registro.IsEmpty(3));
    QVERIFY(!registro.IsEmpty());
    registro.ClearCampo(0);
    QVERIFY(registro.IsEmpty());
}

void tst_registros::siguienteCodigo_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("antes");
    QTest::addColumn<QString>("despues");
    // Codes have three characters here, in two bytes. Digits come before letters, so 9 is followed
    // by A, and Z carries to the next place. A text that is no code, such as A-1, starts again at
    // 001, and after ZZZ there is none: an empty despues stands for that.
    QTest::newRow("first") << int(tcAlfa40) << ""
                           << "001";
    QTest::newRow("letter") << int(tcAlfa40) << "009"
                            << "00A";
    QTest::newRow("carry") << int(tcAlfa40) << "00Z"
                           << "010";
    QTest::newRow("no code") << int(tcAlfa40) << "A-1"
                             << "001";
    QTest::newRow("last") << int(tcAlfa40) << "ZZZ"
                          << "";
    QTest::newRow("number") << int(tcNumerico) << "41"
                            << "42";
    QTest::newRow("first number") << int(tcNumerico) << ""
                                  << "1";
    QTest::newRow("last number") << int(tcNumerico) << "65535"
                                 << "";
    QTest::newRow("first date") << int(tcFecha) << ""
                                << "0001-01-01";
    QTest::newRow("date") << int(tcFecha) << "2024-02-28"
                          << "2024-02-29";
    QTest::newRow("last second") << int(tcHora) << "23:59:59"
                                 << "";
}

void tst_registros::siguienteCodigo()
{
    QFETCH(int, tipo);
    QFETCH(QString, antes);
    QFETCH(QString, despues);
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"ID", EMITipoCampo(tipo), tipo == tcFecha || tipo == tcHora ? 3 : 2});
    ZCRegistro registro(tabla);
    registro.SetCampo(0, antes);
    const QByteArray bytes = registro.GetBuffer();
    QCOMPARE(registro.IncrementaCampo(0), !despues.isEmpty());
    QString codigo;
    if (registro.GetCampoCodigo(codigo) && !despues.isEmpty())
        QCOMPARE(codigo, despues);
    else
        QCOMPARE(registro.GetBuffer(), bytes);
    // Many steps at once are as many single ones.
    ZCRegistro lejos(registro);
    // If 100 steps are too many, lejos must not have moved at all; the loop is skipped and both
    // records must still be equal.
    const bool hay = lejos.IncrementaCampo(0, 100);
    for (int n = 0; n < 100 && hay; ++n)
        QVERIFY(registro.IncrementaCampo(0));
    QCOMPARE(lejos.GetBuffer(), registro.GetBuffer());
}

void tst_registros::claves()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = TablaT(caja);
    // The index positions follow the order of creation: 0 WORDS, 1 PARTS, 2 REPE, 3 ID. WORDS
    // alone gets a list of words to leave out.
    ZCMapObjeto* palabras = PonIndice(tabla, "WORDS", tiPalabras, {"NAME"});
    *static_cast<QStringList*>(palabras->GetDataPropiedad(Indice_ListaNegra)) = QStringList{"el"};
    PonIndice(tabla, "PARTS", tiTrozosDePalabras, {"NAME"});
    PonIndice(tabla, "REPE", tiAceptaRepetidas, {"ID"});
    PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
    // The field grows after the indices were made, yet the word keys keep the six bytes of the old
    // length.
    ZCMapObjeto* campo = tabla->GetObjeto(moCampo, Id("NAME"));
    *static_cast<quint16*>(campo->GetDataPropiedad(Campo_Longitud)) = 8;
    campo->SetModified();

    ZCRegistro registro(tabla);
    registro.SetCampo(0, QStringLiteral("A1"));
    registro.SetCampo(1, QStringLiteral("El niño"));
    registro.SetDir(7);
    QCOMPARE(registro.CalcularClaves(0), 1);
    QCOMPARE(Claves(registro, 0), QStringList{"A5E3AF000000"
                                              "00000007"});
    QCOMPARE(registro.CalcularClaves(1), 3);
    // The keys are el, niñ and iño: each run of three letters makes one, and a word shorter than
    // that makes one by itself. n, i and ñ count as 26, 21 and 27, so 26*1600 + 21*40 + 27 =
    // 42467, or A5E3.
    QCOMPARE(Claves(registro, 1), (QStringList{"6E00"
                                               "00000007",
                                               "A5E3"
                                               "00000007",
                                               "8794"
                                               "00000007"}));
    QCOMPARE(registro.CalcularClaves(2), 1);
    QCOMPARE(Claves(registro, 2), QStringList{"4B780000"
                                              "00000007"});
    QCOMPARE(registro.CalcularClaves(3), 1);
    // A unique index keeps the record number beside the key instead of in it, hence GetDir.
    QCOMPARE(Claves(registro, 3), QStringList{"4B780000"});
    QCOMPARE(registro.GetKeydirArray(3)->GetDir(0), 7u);
    QCOMPARE(registro.CalcularClaves(4), 0);
    QCOMPARE(registro.GetKeydirArray(4), nullptr);
    // Without a value there is still a key, but for words.
    registro.Init(true);
    QCOMPARE(registro.CalcularClaves(0), 0);
    QCOMPARE(registro.CalcularClaves(3), 1);
}

void tst_registros::alternativas()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    for (const char* id : {"TEL1", "TEL2", "TEL3"})
        PonCampo(tabla, {id, tcAlfaLatin1, *id == 'T' && id[3] == '2' ? 3 : 2});
    PonCampo(tabla, {"ANO", tcNumerico, 1});
    // With Indice_NumeroClaves at 3 the first three parts are alternatives for one place, and ANO
    // follows each of them. The place is as wide as the longest, so a key has 3 + 1 + 4 = 8 bytes
    // with the record number.
    ZCMapObjeto* indice = PonIndice(tabla, "TEL", tiMultiplesClaves, {"TEL1", "TEL2", "TEL3", "ANO"});
    *static_cast<quint8*>(indice->GetDataPropiedad(Indice_NumeroClaves)) = 3;
    indice->SetModified();

    ZCRegistro registro(tabla);
    registro.SetDir(1);
    registro.SetCampo(3, 9);
    QCOMPARE(registro.GetKeylenIndice(0), 8);
    registro.CalcularClaves(0);
    QCOMPARE(Claves(registro, 0), QStringList{"000000"
                                              "09"
                                              "00000001"});
    registro.SetCampo(0, QStringLiteral("a"));
    registro.SetCampo(1, QStringLiteral("bcd"));
    registro.SetCampo(2, QStringLiteral("a"));
    registro.CalcularClaves(0);
    // a was given twice but makes one key, filled up with zeros to three bytes.
    QCOMPARE(Claves(registro, 0), (QStringList{"610000"
                                               "09"
                                               "00000001",
                                               "626364"
                                               "09"
                                               "00000001"}));
    // A key to search with gives the alternatives one place.
    QByteArray clave;
    // The third value finds no further part and adds nothing: the result is 3 + 1 = 4 bytes.
    QCOMPARE(CalcularBufferClave(tabla, Id("TEL"), {QStringLiteral("xyz"), 9, 1}, clave, modoBusParte), 4);
    QCOMPARE(Hex(clave), QByteArray("78797A"
                                    "09"));
}

void tst_registros::partesConvertidas()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = TablaT(caja);
    ZCMapObjeto* indice = PonIndice(tabla, "K", tiClaveUnica, {});
    // Three parts take the same text 12ab, each in its own way. As a number with one decimal its
    // leading 12 becomes 120, and 8000 + 78 in hexadecimal is 8078.
    PonParte(indice, mpiCampoPorcion, cpiAlfa64, 4, "NAME");
    PonParte(indice, mpiCampoPorcion, cpiNinguna, 2, "NAME");
    PonParte(indice, mpiCampoPorcion, cpiNumero, 2, "NAME", "", 1, true);
    ZCRegistro registro(tabla);
    registro.SetCampo(1, QStringLiteral("12ab"));
    registro.CalcularClaves(0);
    // The text over whole groups of the narrower alphabet, its first stored bytes, and the number that it begins with.
    QCOMPARE(Claves(registro, 0), QStringList{"65A8A300"
                                              "3132"
                                              "8078"});
    // The value of a part is that of its field, or of its formula.
    PonParte(indice, mpiFormula, cpiNumero, 2, "", "#PRECIO*2", 1, true);
    // A new record is needed, as registro still has the layout without the formula part. PRECIO 4
    // gives 8 in part 3; part 4 does not exist and counts as empty.
    ZCRegistro otro(tabla);
    QString texto;
    otro.GetCampoParte(0, 0, texto);
    QVERIFY(texto.isEmpty() && otro.IsEmptyCampoParte(0, 0) && otro.IsEmptyCampoParte(0, 3));
    otro.SetCampo(1, QStringLiteral("12ab"));
    otro.SetCampo(2, 4);
    otro.GetCampoParte(0, 0, texto);
    QCOMPARE(texto, QStringLiteral("12ab"));
    ZCDato valor;
    otro.GetCampoParte(0, 3, valor);
    QCOMPARE(valor, ZCDato(8));
    QVERIFY(!otro.IsEmptyCampoParte(0, 0) && !otro.IsEmptyCampoParte(0, 3) && otro.IsEmptyCampoParte(0, 4));

    // In the key it has the bytes of a field of its type.
    const struct
    {
        EMIConversionParteIndice conversion;
        EMITipoCampo tipo;
        int longitud;
        ZCDato valor;
    } casos[] = {{cpiFecha, tcFecha, 3, QDate(2024, 3, 15)},
                 {cpiHora, tcHora, 3, QTime(10, 20, 30)},
                 {cpiTiempo, tcTiempo, 6, QDateTime(QDate(2024, 3, 15), QTime(10, 20, 30))},
                 {cpiAlfa256, tcAlfa256, 4, QStringLiteral("ab1")},
                 {cpiAlfa128, tcAlfa128, 7, QStringLiteral("ab1")},
                 {cpiAlfa64, tcAlfa64, 6, QStringLiteral("ab1")},
                 {cpiAlfa40, tcAlfa40, 4, QStringLiteral("ab1")}};
    for (const auto& caso : casos) {
        ZCMapObjeto* suya = caja.Tabla(qPrintable(QString("T%1").arg(caso.conversion)));
        PonCampo(suya, {"X", caso.tipo, caso.longitud});
        // The key is unique and so has no record number in it; its bytes can be compared with
        // those of the field X itself.
        PonParte(PonIndice(suya, "K", tiClaveUnica, {}), mpiFormula, caso.conversion, caso.longitud, "", "#X");
        ZCRegistro convertido(suya);
        convertido.SetCampo(0, caso.valor);
        convertido.CalcularClaves(0);
        QCOMPARE(Claves(convertido, 0), QStringList(Bytes(convertido, 0)));
    }
}

void tst_registros::diferencia()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"NAME", tcAlfa256, 20});
    PonIndice(tabla, "WORDS", tiPalabras, {"NAME"});
    ZCRegistro registro(tabla);
    registro.SetDir(1);
    registro.SetCampo(0, QStringLiteral("casa azul"));
    // Makes the present values the old ones, against which CalcularModClaves then compares.
    registro.IgualaBuffers();
    QVERIFY(!registro.CalcularModClaves(0));
    registro.SetCampo(0, QStringLiteral("casa roja"));
    int viejas = 0, nuevas = 0;
    // casa is in both texts and drops out: azul is left as the old key and roja as the new one.
    QVERIFY(registro.CalcularModClaves(0, &viejas, &nuevas));
    QCOMPARE(viejas + nuevas, 2);
    QCOMPARE(Claves(registro, 0, true), QStringList{"513A96000000"
                                                    "00000001"});
    QCOMPARE(Claves(registro, 0), QStringList{"C6364B000000"
                                              "00000001"});
}

void tst_registros::clavesParaBuscar_data()
{
    QTest::addColumn<int>("modo");
    QTest::addColumn<QByteArray>("clave");
    // The search gives no date. ID takes 4 bytes, and the 3 of FECHA and the 4 of the record
    // number are filled with 00 for the start of a range and with FF for its end, so that any date
    // lies between.
    QTest::newRow("part") << int(modoBusParte) << QByteArray("4B780000");
    QTest::newRow("from") << int(modoBusDesde)
                          << QByteArray("4B780000"
                                        "00000000000000");
    QTest::newRow("to") << int(modoBusHasta)
                        << QByteArray("4B780000"
                                      "FFFFFFFFFFFFFF");
}

void tst_registros::clavesParaBuscar()
{
    QFETCH(int, modo);
    QFETCH(QByteArray, clave);
    CajaDePrueba caja;
    ZCMapObjeto* tabla = TablaT(caja);
    PonIndice(tabla, "K", tiAceptaRepetidas, {"ID", "FECHA"});
    PonIndice(tabla, "WORDS", tiPalabras, {"NAME"});
    QByteArray bytes;
    // Returns the bytes that the given values take, 4, even where the key is filled up to 11.
    QCOMPARE(CalcularBufferClave(tabla, Id("K"), {QStringLiteral("A1")}, bytes, E_ModoBus(modo)), 4);
    QCOMPARE(Hex(bytes), clave);
    // Of the two words the first alone, niño, makes the key.
    QCOMPARE(CalcularBufferClave(tabla, Id("WORDS"), {QStringLiteral("niño azul")}, bytes, modoBusParte), 6);
    QCOMPARE(Hex(bytes), QByteArray("A5E3AF000000"));
    QCOMPARE(CalcularBufferClave(tabla, Id("NADA"), {1}, bytes, modoBusParte), -1);
}

void tst_registros::objetos()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    ZCMapObjeto* notas = PonCampo(tabla, {"NOTAS", tcObjeto, 8});
    *static_cast<qint8*>(notas->GetDataPropiedad(Campo_Objeto)) = coTextoEnriquecido;
    notas->SetModified();
    PonCampo(tabla, {"N", tcNumerico, 1});
    PonIndice(tabla, "WORDS", tiPalabras, {"NOTAS"});

    ZCRegistro registro(tabla);
    QCOMPARE(registro.NewCampoObjeto(Id("N")), nullptr);
    ZCCampoObjeto* valor = registro.NewCampoObjeto(Id("NOTAS"));
    QVERIFY(registro.IsEmpty() && !registro.IsModifiedAlgunCampoObjeto());
    valor->SetTexto(QStringLiteral("<p>Cami&oacute;n <b>rojo</b></p>"));
    QVERIFY(!registro.IsEmpty() && registro.HaCambiadoValor(0));
    QCOMPARE(registro.CalcularClaves(0), 2);

    // Only what has changed travels, and arrives as such.
    ZCRegistro otro(tabla);
    QVERIFY(CargaRegistro(otro, GuardaRegistro(registro)));
    QVERIFY(otro.IsModifiedAlgunCampoObjeto());
    QString texto;
    otro.GetCampoObjeto(Id("NOTAS"))->GetTextoPlano(texto);
    QCOMPARE(texto.trimmed(), QStringLiteral("Camión rojo"));
    otro.SetUnmodifiedAllCampoObjetos();
    QCOMPARE(Hex(GuardaRegistro(otro)).right(2), QByteArray("00"));
    // otro sends no object now, and loading that takes away the one that registro had.
    QVERIFY(CargaRegistro(registro, GuardaRegistro(otro)));
    QCOMPARE(registro.GetCampoObjeto(Id("NOTAS")), nullptr);

    // ClearCampo leaves an empty object that counts as modified, and so still travels;
    // EliminarCampoObjeto removes it altogether.
    otro.ClearCampo(0);
    QVERIFY(otro.GetCampoObjeto(Id("NOTAS"))->IsEmpty() && otro.IsModifiedAlgunCampoObjeto());
    otro.EliminarCampoObjeto(Id("NOTAS"));
    QCOMPARE(otro.GetCampoObjeto(Id("NOTAS")), nullptr);
}

void tst_registros::imagenes()
{
    QImage imagen(8, 4, QImage::Format_RGB32);
    imagen.fill(Qt::red);
    ZCCampoObjeto valor(ZCCampoObjeto::dibujo);
    valor.SetImage(imagen, "PNG");
    QCOMPARE(valor.GetFormato(), ZCCampoObjeto::formatoPng);
    QCOMPARE(valor.GetImage().pixel(1, 1), imagen.pixel(1, 1));
    const ZCBuffer contenido = valor.GetContenido();
    // An unknown format changes nothing. Without a format the picture becomes a JPEG.
    valor.SetImage(imagen, "no format");
    QCOMPARE(valor.GetContenido(), contenido);
    valor.SetImage(imagen);
    QCOMPARE(valor.GetFormato(), ZCCampoObjeto::formatoJpg);
    QCOMPARE(valor.GetImage().size(), imagen.size());
    // A length that such a content cannot have is not believed.
    valor.SetContenido(ZCBuffer(QByteArray::fromHex("7FFFFFFF789C")));
    QVERIFY(valor.GetImage().isNull());
    // qCompress puts the unpacked length in front, four bytes with the highest first. The 1000 is
    // overwritten with 10, and Descomprime must refuse data that yields more than it announces.
    QByteArray larga = qCompress(QByteArray(1000, 'x')), datos;
    QVERIFY(Descomprime(larga, datos));
    qToBigEndian<quint32>(10, larga.data()); // it goes on after what it says
    QVERIFY(!Descomprime(larga, datos));
    // No text is unpacked that a few bytes blow up to more than the memory, nor taken for an empty one.
    valor.SetContenido(ZCBuffer(QByteArray("\x7f\0\0\0x", 5)));
    QString texto;
    valor.GetTexto(texto);
    QVERIFY(!texto.isEmpty());
    // Nor is such a picture decoded.
    QBuffer fichero;
    // A BMP has its width at byte 18 and its height at byte 22, lowest byte first. Writing 16000
    // there claims 256 million pixels for a tiny file; the picture is refused, but grande still
    // tells the size.
    imagen.save(&fichero, "BMP");
    QByteArray enorme = fichero.data();
    for (const int lado : {18, 22})
        qToLittleEndian<qint32>(16000, enorme.data() + lado);
    QSize grande;
    QVERIFY(ImagenDeBytes(enorme, &grande).isNull());
    QCOMPARE(grande, QSize(16000, 16000));
    qToLittleEndian<qint32>(-16000, enorme.data() + 22); // lines from the top
    QVERIFY(ImagenDeBytes(enorme, &grande).isNull());
    QCOMPARE(grande, QSize(16000, -16000));
    QString prefijo;
    ZCCampoObjeto::CalculaPrefijo(ZCCampoObjeto::dibujo, ZCCampoObjeto::formatoOtro, prefijo);
    QCOMPARE(prefijo, QStringLiteral("IMG"));
}

void tst_registros::loGrandeSeGuardaEntero()
{
    // Longer than a JPEG can be.
    QImage larga(20, 66000, QImage::Format_RGB32);
    larga.fill(Qt::red);
    ZCCampoObjeto valor(ZCCampoObjeto::dibujo);
    // No format is asked for, yet it becomes a PNG, as a side of a JPEG ends at 65535 pixels.
    valor.SetImage(larga);
    QCOMPARE(valor.GetImage().size(), larga.size());
    QCOMPARE(valor.GetFormato(), ZCCampoObjeto::formatoPng);

    // Too large to be unpacked: who only shows it gets a smaller one, and nobody else does.
    QImage escaneo(7016, 9921, QImage::Format_Grayscale8);
    escaneo.fill(Qt::gray);
    valor.SetImage(escaneo);
    QVERIFY(!valor.IsEmpty());
    QVERIFY(valor.GetImage().isNull());
    QSize grande;
    // Half of 7016 by 9921, rounded down; a third argument of 100 brings the longer side down to
    // 100.
    QCOMPARE(ImagenComprimida(valor.GetContenido().GetBytes(), &grande).size(), QSize(3508, 4960));
    QCOMPARE(grande, escaneo.size());
    QCOMPARE(ImagenComprimida(valor.GetContenido().GetBytes(), &grande, 100).height(), 100);

    // Nor does the note about a long text take its place.
    ZCCampoObjeto nota(ZCCampoObjeto::texto);
    // The content announces 7F000000 bytes, so GetTexto gives a note in its place. Saving that
    // note, even with words added, must not overwrite the content; a text without the note does
    // replace it.
    const ZCBuffer largo(QByteArray("\x7f\0\0\0x", 5));
    nota.SetContenido(largo);
    QString texto;
    nota.GetTexto(texto);
    nota.SetTexto(texto + " y más");
    QCOMPARE(nota.GetContenido(), largo);
    nota.SetTexto("otro");
    nota.GetTexto(texto);
    QCOMPARE(texto, QStringLiteral("otro"));
}

/// What takes its memory before it tells its size, or tells another one.
void tst_registros::imagenesDentroDeOtras()
{
    QImage imagen(8, 4, QImage::Format_RGB32);
    imagen.fill(Qt::red);
    imagen.setText("largo", QString(100, 'x'));
    QBuffer png;
    imagen.save(&png, "PNG");
    QVERIFY(QImage::fromData(png.data()).text("largo").size() == 100);
    const QImage leida = ImagenDeBytes(png.data());
    QCOMPARE(leida.pixel(1, 1), imagen.pixel(1, 1));
    QVERIFY(leida.textKeys().isEmpty());

    // An icon header with one entry: 16 by 16 pixels, 4096 bytes, data from byte 22 (hexadecimal
    // 16), which is right behind the header. The PNG in it is 8 by 4, and that is the size which
    // counts.
    const QByteArray icono = QByteArray::fromHex("0000 0100 0100 1010 0000 0100 2000 00100000 16000000");
    QCOMPARE(ImagenDeBytes(icono + png.data()).size(), imagen.size());
    QByteArray enorme = png.data();
    // Offsets in a PNG: 8 bytes of signature and 4 of length, then the name IHDR at 12, width at
    // 16, height at 20, and the checksum at 29.
    const int ancho = 16, alto = 20, ihdr = 12, crc = 29;
    for (const int lado : {ancho, alto})
        qToBigEndian<quint32>(20000, enorme.data() + lado);
    // Computes the CRC-32 of the IHDR chunk again, from its name to byte 28. With the old checksum
    // the file would count as damaged, and the refusal would prove nothing about its size.
    quint32 suma = ~0u;
    for (int i = ihdr; i < crc; ++i)
        for (int bit = 0; bit < 8; ++bit) {
            const quint32 entra = (uchar(enorme.at(i)) >> bit ^ suma) & 1;
            suma = suma >> 1 ^ (entra ? 0xedb88320 : 0);
        }
    qToBigEndian<quint32>(~suma, enorme.data() + crc);
    QSize grande;
    QVERIFY(ImagenDeBytes(icono + enorme, &grande).isNull());
    QCOMPARE(grande, QSize(20000, 20000));

    // The % is the place of the content: a rect is drawn, while an image element has the whole SVG
    // refused.
    const QByteArray svg = "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'>%</svg>";
    QCOMPARE(ImagenDeBytes(QByteArray(svg).replace('%', "<rect width='5' height='5'/>")).size(), QSize(9, 9));
    QVERIFY(ImagenDeBytes(QByteArray(svg).replace('%', "<image width='5' height='5'/>")).isNull());
}

void tst_registros::disenoSigueALaTabla()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = TablaT(caja);
    ZCMapObjeto* indice = PonIndice(tabla, "K", tiClaveUnica, {"ID"});
    ZCRegistro registro(tabla);
    ZCDisenoTabla::Puntero antes = registro.GetPunteroDiseno();
    // Fetches the layout of the table again and demands another one than at the last call; it then
    // becomes the one to compare with. That the pointer stays the same while nothing changes is
    // checked just before the first call.
    const auto cambia = [&](const char* que) {
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
        const bool otro = diseno != antes;
        antes = diseno;
        QVERIFY2(otro, que);
    };
    QCOMPARE(ZCDisenoTabla::De(tabla), antes);
    tabla->GetObjeto(moCampo, Id("NAME"))->SetDataPropiedadOnly(Campo_Decimales, quint8(1));
    cambia("a property, stored without consequences");
    tabla->GetObjeto(moCampo, Id("NAME"))->SetIdentificador(Id("NOMBRE"), false);
    cambia("an identifier");
    tabla->MoverObjeto(moCampo, 0, 1);
    cambia("the order");
    QCOMPARE(ZCDisenoTabla::De(tabla)->PosicionCampo(Id("NOMBRE")), 0);
    indice->NewObjeto(moParteIndice);
    cambia("a new part of an index");
    tabla->DeleteObjeto(indice);
    cambia("an index less");
    tabla->NewObjetoAuto(moCampo);
    cambia("an automatic field");
    // The record goes on with the layout that it was made with.
    QCOMPARE(registro.GetDiseno().PosicionCampo(Id("NAME")), 1);
    // The index is deleted in the table, but the record still answers with its key length of 4.
    QCOMPARE(registro.GetKeylenIndice(0), 4);
}

void tst_registros::cajaDanada()
{
    // Lengths that the types do not have: such fields read as empty and write nothing.
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"FECHA", tcFecha, 1});
    PonCampo(tabla, {"N", tcNumerico, 200, 40, true});
    PonCampo(tabla, {"TIPO", EMITipoCampo(90), 4});
    PonCampo(tabla, {"TEXTO", tcAlfa128, 9});
    PonIndice(tabla, "K", tiAceptaRepetidas, {"FECHA", "N", "TIPO", "TEXTO"});
    ZCRegistro registro(tabla);
    for (int i = 0; i < 4; ++i) {
        for (const QString& texto : {QStringLiteral("2024-03-15"), QString(300, '9')})
            registro.SetCampo(i, texto);
        QString texto;
        registro.GetCampo(i, texto);
        QCOMPARE(texto.isEmpty(), i != 3);
        registro.IncrementaCampo(i);
    }
    QCOMPARE(registro.CalcularClaves(0), 1);
    // The damaged fields keep their places in the key: 1 + 200 + 4 + 9 bytes and 4 of the record
    // number.
    QCOMPARE(registro.GetKeylenIndice(0), 218);
}

QTEST_GUILESS_MAIN(tst_registros)
#include "tst_registros.moc"
