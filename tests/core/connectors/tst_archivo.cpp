/*
 * Writes archives with ZCMultiFileRun into a temporary directory and checks them against the raw
 * bytes on disk, the tree that LoadDir reads back and what ExtractFile returns. An item is a
 * 24-byte header, its path and its data, with the next item right behind, and the tests work out
 * their offsets from that. tamanos and danos write with one object and read with another, so that
 * the answers have to come from the file.
 */
#include "core/connectors/ZCMultiFileRun.h"

#include <QProgressBar>
#include <QtEndian>
#include <QtTest>

#include <csignal>
#include <sys/resource.h>

/// Archives: what is written, what comes back, and what becomes of a damaged one.
class tst_archivo : public QObject
{
    Q_OBJECT
private slots:
    void init();
    void cabecera();
    void tamanos_data();
    void tamanos();
    void arbol();
    void carpetas();
    void danos_data();
    void danos();
    void discoLleno();

private:
    QString Ruta(const char* nombre) const { return m_carpeta->filePath(nombre); }
    QByteArray Lee(const QString& ruta) const;
    void Escribe(const QString& ruta, const QByteArray& datos) const;

    std::unique_ptr<QTemporaryDir> m_carpeta;
};

// QtTest calls this before each test function and each data row. The assignment destroys the
// directory before it, together with its files.
void tst_archivo::init() { m_carpeta = std::make_unique<QTemporaryDir>(); }

QByteArray tst_archivo::Lee(const QString& ruta) const
{
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
}

void tst_archivo::Escribe(const QString& ruta, const QByteArray& datos) const
{
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size());
}

void tst_archivo::cabecera()
{
    Escribe(Ruta("cien"), QByteArray(100, 'a'));
    ZCMultiFileRun archivo(Ruta("x.zcs"));
    QVERIFY(archivo.EsCopiaSeguridad());
    QVERIFY(archivo.AgregarFile(Ruta("cien"), "x", 0));
    const QByteArray bytes = Lee(Ruta("x.zcs"));
    const quint32 fecha = QFileInfo(Ruta("cien")).lastModified().toSecsSinceEpoch();
    // Two bytes of path length (0001), two that are zero for this stored file, then the stored and
    // the total length in eight bytes each, both 0x64 = 100. The date follows at 20, the path at
    // 24, the data behind the path.
    QCOMPARE(bytes.left(20).toHex(), QByteArray("0001000000000000000000640000000000000064"));
    QCOMPARE(qFromBigEndian<quint32>(bytes.constData() + 20), fecha);
    QCOMPARE(bytes.mid(24), 'x' + QByteArray(100, 'a'));
}

void tst_archivo::tamanos_data()
{
    QTest::addColumn<int>("bytes");
    QTest::addColumn<int>("nivel");
    QTest::addColumn<int>("bloques"); // 0: stored as it is
    // Blocks are cut from the uncompressed data: 16777216 bytes make one block, 16777217 make two.
    constexpr int bloque = 16 * 1024 * 1024;
    QTest::newRow("empty") << 0 << -1 << 0;
    QTest::newRow("too small to compress") << 15 << -1 << 0;
    QTest::newRow("smallest that is compressed") << 16 << 9 << 1;
    QTest::newRow("stored on demand") << 100000 << 0 << 0;
    QTest::newRow("a block but one byte") << bloque - 1 << 1 << 1;
    QTest::newRow("a block") << bloque << 1 << 1;
    QTest::newRow("a block and a byte") << bloque + 1 << 1 << 2;
}

void tst_archivo::tamanos()
{
    QFETCH(int, bytes);
    QFETCH(int, nivel);
    QFETCH(int, bloques);
    QByteArray datos(bytes, 'z');
    // Breaks the run of z at regular distances, so that a lost or shifted stretch shows when the
    // extracted file is compared.
    for (int i = 0; i < bytes; i += 997)
        datos[i] = char(i);
    Escribe(Ruta("origen"), datos);
    {
        ZCMultiFileRun archivo(Ruta("archivo"));
        QVERIFY(archivo.AgregarFile(Ruta("origen"), "a/b", nivel));
    }
    ZCMultiFileRun archivo(Ruta("archivo"));
    QVERIFY(archivo.AgregarFile(QByteArray("detrás"), "a/c", nivel)); // behind what another one has written
    QVERIFY(archivo.LoadDir());
    const ZCMultiFileDirItem* item = archivo.GetRaiz()->GetItemFromPath("a/b");
    QVERIFY(item);
    QCOMPARE(item->m_tamano, qint64(bytes));
    QCOMPARE(item->m_posicion, qint64(24 + 3));
    QCOMPARE(bool(item->m_estilos & ZCMultiFileDirItem::esComprimido), bloques > 0);
    const QByteArray guardado = Lee(Ruta("archivo")).mid(int(item->m_posicion), int(item->m_guardado));
    int contados = 0;
    // Each block begins with its length in four big-endian bytes, so i jumps from one length to
    // the next until the stored bytes end. An item stored as it is has no such lengths, hence the
    // test of bloques.
    for (int i = 0; bloques && i < guardado.size(); ++contados)
        i += 4 + int(qFromBigEndian<quint32>(guardado.constData() + i));
    QCOMPARE(contados, bloques);
    QProgressBar barra;
    // Any value but 0 would do: extracting data leaves the bar at 0, an empty item does not touch
    // it.
    barra.setValue(50);
    QVERIFY(archivo.ExtractFile(item, Ruta("destino"), &barra));
    QCOMPARE(barra.value(), bytes ? 0 : 50);
    QVERIFY(Lee(Ruta("destino")) == datos);
    QByteArray detras("y ");
    QVERIFY(archivo.ExtractFile("a/c", detras));
    QCOMPARE(detras, QByteArray("y detrás"));
}

void tst_archivo::arbol()
{
    ZCMultiFileDirItem raiz;
    const auto entra = [&](const char* ruta, int n) { raiz.NewItemFile(ruta, 1, n, n, n, QDateTime()); };
    entra("a/b/c.txt", 1);
    entra("a/d.txt", 2);
    entra("a/d.txt", 3);
    QCOMPARE(raiz.GetItems().size(), 1);
    // A path added twice is kept twice, so "a" holds the folder "b" and two files "d.txt". A
    // lookup finds the first of them, at position 2.
    QCOMPARE(raiz.GetItemFromPath("a")->GetItems().size(), 3);
    QCOMPARE(raiz.GetItemFromPath("a/d.txt")->m_posicion, 2);
    QVERIFY(!raiz.GetItemFromPath("a/B/c.txt"));
    QVERIFY(!raiz.GetItemFromPath("a/b/c.txt")->EsCarpeta());

    QByteArray bytes;
    QDataStream graba(&bytes, QIODevice::WriteOnly);
    raiz.SaveBinary(graba);
    QDataStream lee(bytes);
    ZCMultiFileDirItem otra;
    otra.LoadBinary(lee);
    QCOMPARE(lee.status(), QDataStream::Ok);
    QCOMPARE(otra.GetItemFromPath("a/b/c.txt")->m_guardado, 1);

    // The parent of "a" is raiz, which loses its only child here. The next DeleteItem(0) meets an
    // empty list and must do no harm.
    raiz.GetItemFromPath("a")->GetPadre()->DeleteItem(0);
    raiz.DeleteItem(0);
    QVERIFY(raiz.GetItems().isEmpty() && !raiz.GetItemCarpeta("a"));
}

void tst_archivo::carpetas()
{
    QVERIFY(QDir(m_carpeta->path()).mkpath("c/z") && QDir(m_carpeta->path()).mkpath("c/vacia"));
    for (const char* nombre : {"c/2", "c/1", "c/.oculto", "c/z/0"})
        Escribe(Ruta(nombre), nombre);
    QVERIFY(QFile::link(Ruta("c/1"), Ruta("c/enlace")));
    ZCMultiFileRun archivo(Ruta("archivo"));
    QVERIFY(archivo.AgregarDir(Ruta("c"), "p", -1));
    QVERIFY(!archivo.AgregarDir(Ruta("no"), "p", -1));
    QStringList nombres;
    for (const ZCMultiFileDirItem* item : archivo.GetRaiz()->GetItemCarpeta("p")->GetItems())
        nombres += item->m_nombre;
    // The hidden file, the link and the empty folder are left out, and 1 precedes 2 although 2 was
    // written first.
    QCOMPARE(nombres.join(' '), QString("1 2 z"));
    QVERIFY(archivo.LimpiarFileDisco() && !archivo.LimpiarFileDisco());
}

/// Two items, "a" of one compressed block and "b" behind it; the first one begins at 0, its data at 25.
void tst_archivo::danos_data()
{
    QTest::addColumn<int>("posicion");
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<int>("corta");
    QTest::addColumn<bool>("entero"); // as far as the directory tells
    const auto fila = [](const char* nombre, int posicion, const char* hex, int corta, bool entero) {
        QTest::newRow(nombre) << posicion << QByteArray::fromHex(hex) << corta << entero;
    };
    fila("nothing", 0, "", 0, true);
    fila("ends inside the last item", 0, "", 1, false);
    // Lengths are signed: ffff is a path of -1 bytes, and eight bytes ff are a stored length of
    // -1.
    fila("negative length of a path", 0, "ffff", 0, false);
    fila("negative length", 4, "ffffffffffffffff", 0, false);
    fila("longer than the file", 4, "0000000100000000", 0, false);
    // From this row on the headers still lead from item to item, so LoadDir succeeds and only the
    // extraction can notice the damage.
    fila("a block longer than its item", 25, "7fffffff", 0, true);
    fila("a block that does not open", 40, "0102030405060708", 0, true);
    fila("another total", 12, "0000000000000005", 0, true);
}

void tst_archivo::danos()
{
    QFETCH(QByteArray, bytes);
    QFETCH(bool, entero);
    QFETCH(int, posicion);
    QFETCH(int, corta);
    const bool sano = bytes.isEmpty() && !corta;
    {
        ZCMultiFileRun archivo(Ruta("archivo"));
        QVERIFY(archivo.AgregarFile(QByteArray(1000, 'q') + "fin", "a", -1));
        QVERIFY(archivo.AgregarFile(QByteArray("segundo"), "b", 0));
    }
    QByteArray todo = Lee(Ruta("archivo"));
    todo.replace(posicion, bytes.size(), bytes);
    todo.chop(corta);
    Escribe(Ruta("archivo"), todo);
    Escribe(Ruta("destino"), "antes");
    ZCMultiFileRun archivo(Ruta("archivo"));
    QCOMPARE(archivo.LoadDir(), entero);
    if (entero) {
        // A failed extraction must leave its target alone: the array keeps its 5 bytes and the
        // file its text. A good one appends to the array, 5 + 1003 bytes, but replaces the file.
        QByteArray datos("antes");
        QCOMPARE(archivo.ExtractFile("a", datos), sano);
        QCOMPARE(datos.size(), sano ? 5 + 1003 : 5);
        QCOMPARE(archivo.ExtractFile("a", Ruta("destino")), sano);
        QCOMPARE(Lee(Ruta("destino")) == "antes", !sano);
    }
    // Behind half an item nothing would be found.
    QCOMPARE(ZCMultiFileRun(Ruta("archivo")).AgregarFile(QByteArray("c"), "c", 0), entero);
    QCOMPARE(Lee(Ruta("archivo")).size() > todo.size(), entero);
}

void tst_archivo::discoLleno()
{
    QByteArray azar(300000, 0);
    for (char& c : azar)
        c = char(QRandomGenerator::global()->generate());
    Escribe(Ruta("grande"), azar);
    ZCMultiFileRun archivo(Ruta("archivo"));
    QVERIFY(archivo.AgregarFile(QByteArray("uno"), "uno", -1));
    const QByteArray antes = Lee(Ruta("archivo"));

    rlimit limite;
    getrlimit(RLIMIT_FSIZE, &limite);
    // Only the soft limit is lowered. With the hard one unchanged, the process may raise it again
    // afterwards without privileges.
    const rlimit corto{200000, limite.rlim_max};
    // Writing past the limit raises SIGXFSZ, which ends the process by default; once ignored, the
    // write just fails.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &corto);
    // The results wait in variables until the limit is back, because a failing QVERIFY returns at
    // once and would leave it in force.
    const bool comprimido = archivo.AgregarFile(Ruta("grande"), "g", -1);
    const bool guardado = archivo.AgregarFile(Ruta("grande"), "g", 0);
    const bool bytes = archivo.AgregarFile(azar, "g", -1);
    setrlimit(RLIMIT_FSIZE, &limite);
    QVERIFY(!comprimido && !guardado && !bytes);
    QVERIFY(Lee(Ruta("archivo")) == antes);
    QCOMPARE(archivo.GetRaiz()->GetItems().size(), 1);
    QVERIFY(archivo.AgregarFile(Ruta("grande"), "g", -1));
    QVERIFY(!archivo.AgregarFile(Ruta("no hay"), "n", -1));
    // The two signed bytes of the path length reach 32767, so a name of 40000 characters cannot be
    // recorded.
    QVERIFY(!archivo.AgregarFile(QByteArray("x"), QString(40000, 'n'), -1));
    QVERIFY(ZCMultiFileRun(Ruta("archivo")).LoadDir());
}

// The progress bar in tamanos is a widget and needs the QApplication made here.
QTEST_MAIN(tst_archivo)
#include "tst_archivo.moc"
