/*
 * Builds small trees of in-memory folders and files and checks how they name, find, move, sort,
 * search, save and export their items. The helpers save and load a tree through a stream of one
 * fixed version, so two trees, or one tree at two moments, can be compared byte by byte. Each test
 * makes its own tree and, where it needs the disk, its own temporary directory, so the tests do
 * not depend on their order. Failure is tested as closely as success: damaged streams, a missing
 * lock, links and names that would lead out of the target folder.
 */
#include "CajasDePrueba.h"

#include "core/model/ZCFoundInFile.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/values/Flujo.h"

#include <QSignalSpy>
#include <QtTest>

#include <memory>

using NoBloqueada = const char*;

namespace {

// The bytes serve as a fingerprint of the whole tree: tests compare two results of this function
// instead of walking the items.
QByteArray Guardado(const ZCBankDir& bank)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    bank.SaveBinary(s);
    return datos;
}

// Has to set the same stream version as Guardado, since Qt encodes types such as QDateTime
// differently from version to version. The bank need not be empty: flujo loads into the same one
// again and again.
bool LeeBanco(ZCBankDir& bank, const QByteArray& datos)
{
    QDataStream s(datos);
    s.setVersion(VersionFlujo);
    return bank.LoadBinary(s);
}

// Keeps the order of the list, so a comparison with the result checks positions as well as names.
QStringList Nombres(const ZCBankDir& carpeta)
{
    QStringList nombres;
    for (const ZCBankItem* item : carpeta.GetItems())
        nombres.append(item->GetNombre());
    return nombres;
}

// The item can end up with another name than the one asked for, because NewItemFile numbers a name
// that is taken.
ZCBankFile* Fichero(ZCBankDir& carpeta, const QString& nombre, const QByteArray& contenido)
{
    ZCBankFile* fichero = carpeta.NewItemFile(nombre);
    fichero->SetContenido(contenido);
    return fichero;
}

// A file that cannot be opened gives "(none)", which keeps it apart from an empty file, whose
// result is an empty array.
QByteArray EnDisco(const QString& ruta)
{
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray("(none)");
}

} // namespace

class TestBank : public QObject
{
    Q_OBJECT
private slots:
    void nombresLibres_data()
    {
        QTest::addColumn<QStringList>("hay");
        QTest::addColumn<QString>("nombre");
        QTest::addColumn<QString>("carpeta");
        QTest::addColumn<QString>("fichero");
        QTest::newRow("free") << QStringList() << "Main.QML"
                              << "Main.QML"
                              << "Main.QML";
        // Names collide without regard to case, but the new item keeps the spelling asked for. A
        // folder gets a space and the number at its end, a file gets the number before its
        // extension.
        QTest::newRow("other case") << QStringList("Main.qml") << "main.qml"
                                    << "main.qml 1"
                                    << "main1.qml";
        // A folder finds both "Scripts" and "Scripts 1" taken and goes on to 2. A file is numbered
        // without the space, so "Scripts1" is still free for it.
        QTest::newRow("number taken") << QStringList{"scripts", "Scripts 1"} << "Scripts"
                                      << "Scripts 2"
                                      << "Scripts1";
        // For a folder the dot is part of the name, so the number follows ".PNG". The file finds
        // logo.png and logo1.png taken and becomes Logo2.png.
        QTest::newRow("extension") << QStringList{"logo.png", "logo1.png"} << "Logo.PNG"
                                   << "Logo.PNG 1"
                                   << "Logo2.png";
    }
    void nombresLibres()
    {
        QFETCH(QStringList, hay);
        QFETCH(QString, nombre);
        ZCBankDir bank;
        for (const QString& n : hay)
            bank.NewItemFile(n);
        QTEST(bank.NewItemFile(nombre)->GetNombre(), "fichero");
        // The file just added stands behind the hay.count() earlier ones, so this index removes it
        // and the folder meets the same neighbours as the file did.
        bank.DeleteItem(hay.count());
        QTEST(bank.NewItemDir(nombre)->GetNombre(), "carpeta");
    }

    void sendas()
    {
        ZCBankDir bank;
        bank.SetNombre("ab12.zca");
        ZCBankDir* lib = bank.NewItemDir("lib");
        ZCBankItem* util = lib->NewItemFile("util.js");
        // The full path begins with the name of the root; the path without project leaves it out,
        // which makes it empty for the root itself. GetItemFromPath expects this second form.
        QCOMPARE(util->GetFullPath(), QString("ab12.zca/lib/util.js"));
        QCOMPARE(util->GetFullPathSinProyecto(), QString("lib/util.js"));
        QCOMPARE(bank.GetFullPathSinProyecto(), QString());
        QCOMPARE(util->GetItemRaiz(), &bank);
        QCOMPARE(bank.GetItemFromPath("lib/util.js"), util);
        QCOMPARE(bank.GetItemFromPath("lib"), lib);
        // None of these may find an item: wrong case, a leading or trailing slash, a path that
        // goes on through a file, an unknown folder and an empty path. The second argument prints
        // the path that failed.
        for (const char* senda : {"Lib/util.js", "/lib/util.js", "lib/", "lib/util.js/x", "x/y", ""})
            QVERIFY2(!bank.GetItemFromPath(senda), senda);
    }

    void mover()
    {
        ZCBankDir bank;
        ZCBankDir* a = bank.NewItemDir("a");
        ZCBankDir* b = a->NewItemDir("b");
        b->NewItemFile("x.js");
        bank.NewItemFile("X.js");
        // Item 0 is the folder a. It can go neither into itself nor into its own descendant b,
        // which would cut the branch off from the root, nor into the parent where it already is.
        QVERIFY(!bank.MoverItem(0, a));
        QVERIFY(!bank.MoverItem(0, b));
        QVERIFY(!bank.MoverItem(0, &bank));
        // Item 1 is X.js. Its new folder already holds x.js, the same name but for the case, so it
        // arrives as X1.js.
        QVERIFY(bank.MoverItem(1, b));
        QCOMPARE(Nombres(*b), QStringList({"x.js", "X1.js"}));
        // The moved item must point to its new parent, otherwise paths built upwards from it would
        // be wrong.
        QCOMPARE(b->GetItems().at(1)->GetPadre(), b);
        QCOMPARE(Nombres(bank), QStringList("a"));
    }

    void orden()
    {
        ZCBankDir bank;
        for (const char* nombre : {"b.js", "A.js"})
            bank.NewItemFile(nombre);
        for (const char* nombre : {"z", "Y"})
            bank.NewItemDir(nombre);
        bank.sort();
        // Folders come before files although they were added later, and each group is sorted by
        // name: z, Y becomes Y, z and b.js, A.js becomes A.js, b.js.
        QCOMPARE(Nombres(bank), QStringList({"Y", "z", "A.js", "b.js"}));
    }

    void buscar()
    {
        ZCBankDir bank;
        bank.SetNombre("ab12.zca");
        // The ñ takes two bytes but is one character, so byte offsets and character offsets differ
        // by one after the first line. A mix of the two would give a wrong column below.
        Fichero(*bank.NewItemDir("lib"), "a.js", "// a\xC3\xB1o\nx = 1;");
        // Contains the text searched for, yet must not show up among the results.
        Fichero(bank, "Logo.PNG", "= 1");
        QList<ZCFoundInFile*> hallados;
        QVERIFY(bank.BuscarEnContenidoFiles("= 1", hallados, Qt::CaseSensitive));
        // The results are allocated for the caller, who has to delete them. Taking the first one
        // out also lets the next line check that there was no second.
        const std::unique_ptr<ZCFoundInFile> hallado(hallados.takeFirst());
        QVERIFY(hallados.isEmpty());
        QCOMPARE(hallado->ruta, QString("ab12.zca/lib/a.js"));
        // Lines and columns count from 1: in "x = 1;" on the second line the match begins at the
        // third character.
        QCOMPARE(hallado->lineas, QList<int>{2});
        QCOMPARE(hallado->columnas, QList<int>{3});
        QVERIFY(!bank.BuscarEnContenidoFiles("", hallados, Qt::CaseSensitive));
    }

    void reemplazar_data()
    {
        QTest::addColumn<QString>("nombre");
        QTest::addColumn<QByteArray>("antes");
        QTest::addColumn<QByteArray>("despues");
        QTest::newRow("text") << "a.js" << QByteArray("aXa") << QByteArray("aaXaa");
        // The literals are split because "a" is a hexadecimal digit and would otherwise become
        // part of the escape before it. The mark has to survive the replacement.
        QTest::newRow("byte order mark") << "a.js"
                                         << QByteArray("\xEF\xBB\xBF"
                                                       "a")
                                         << QByteArray("\xEF\xBB\xBF"
                                                       "aa");
        // The content is plain text with a match in it, so the name alone has to keep the file
        // from being changed.
        QTest::newRow("picture") << "a.jpg" << QByteArray("a") << QByteArray("a");
        // The bytes FF FE are not valid UTF-8; decoding and encoding them again would not give
        // them back.
        QTest::newRow("binary") << "a.gif" << QByteArray("a\xFF\xFE") << QByteArray("a\xFF\xFE");
        // The lengths are given because a QByteArray made from a plain literal would end at the
        // NUL. Both letters are replaced, also the one behind it: 3 bytes become 5.
        QTest::newRow("NUL") << "a.js" << QByteArray("a\0a", 3) << QByteArray("aa\0aa", 5);
    }
    void reemplazar()
    {
        QFETCH(QString, nombre);
        QFETCH(QByteArray, antes);
        QFETCH(QByteArray, despues);
        ZCBankDir bank;
        ZCBankFile* fichero = Fichero(bank, nombre, antes);
        QList<int> posiciones;
        // The return value says whether anything was changed, so rows with equal contents before
        // and after expect false.
        QCOMPARE(fichero->ReemplazarEnContenido("a", posiciones, Qt::CaseSensitive, "aa"), antes != despues);
        QCOMPARE(fichero->GetContenido(), despues);
        // Positions refer to the text after replacement: the second "a" stood at 2 in "aXa" and
        // begins at 3 in "aaXaa", because the first one grew by one character.
        if (nombre == "a.js" && antes == "aXa")
            QCOMPARE(posiciones, QList<int>({0, 3}));
    }

    void flujo()
    {
        ZCBankDir bank;
        bank.NewItemDir("lib")->NewItemFile("vacio.js");
        Fichero(bank, "a.js", QByteArray(10000, 'x'));
        const QByteArray datos = Guardado(bank);
        ZCBankDir leido;
        QVERIFY(LeeBanco(leido, datos));
        // Saving what was loaded must give the same bytes, which covers names, dates and the empty
        // file in one comparison.
        QCOMPARE(Guardado(leido), datos);
        QCOMPARE(static_cast<ZCBankFile*>(leido.GetItem("a.js"))->GetContenido(), QByteArray(10000, 'x'));
        // Every shorter piece of the stream, from no bytes at all to all but the last, must be
        // refused. The same bank takes all these attempts, so a failed load must leave it fit for
        // the next.
        for (int n = 0; n < datos.size(); ++n)
            QVERIFY(!LeeBanco(leido, datos.left(n)));
    }

    void contenidoComoVino_data()
    {
        QTest::addColumn<QByteArray>("bytes");
        QTest::addColumn<bool>("legible");
        // Qt writes a null array as the length 0xFFFFFFFF with no bytes behind it, unlike an empty
        // one, whose length is 0. Saving again has to keep that difference.
        QTest::newRow("none") << QByteArray() << false;
        // Has the layout of qCompress, a length of 5 in four bytes and then the data, but "hello"
        // is no zlib stream.
        QTest::newRow("no zlib") << QByteArray("\0\0\0\5hello", 9) << false;
        // The zlib data is intact; only the four length bytes in front are exchanged for
        // 0x7FFFFFF0, nearly 2 GiB. The length must not be believed.
        QTest::newRow("length that nothing has")
            << QByteArray("\x7F\xFF\xFF\xF0", 4) + qCompress(QByteArray("var a;")).mid(4) << false;
        // Level 0 stores the text without compressing it, so the bytes differ from those of a
        // default qCompress while the content is the same. Packing it again on saving would show
        // in the last comparison.
        QTest::newRow("compressed by another hand") << qCompress(QByteArray("var a;"), 0) << true;
    }
    void contenidoComoVino()
    {
        // What nobody has changed is written as it was read, also when it could not be unpacked.
        QFETCH(QByteArray, bytes);
        QFETCH(bool, legible);
        ZCBankDir bank;
        Fichero(bank, "a.js", "var a;");
        QByteArray datos = Guardado(bank);
        const QByteArray bueno = qCompress(QByteArray("var a;"));
        // The content of the only file comes last in the stream, as a four-byte length and the
        // packed bytes. Both are cut off and the bytes of the row are written in their place, so
        // this depends on the order in which an item is saved.
        datos.chop(4 + bueno.size());
        QDataStream s(&datos, QIODevice::Append);
        s << bytes;
        ZCBankDir leido;
        QVERIFY(LeeBanco(leido, datos));
        auto* fichero = static_cast<ZCBankFile*>(leido.GetItem("a.js"));
        // Content that cannot be unpacked reads as empty, although the load itself succeeded.
        QCOMPARE(fichero->GetContenido(), QByteArray(legible ? "var a;" : ""));
        QTemporaryDir disco;
        // Export must fail in that case and leave no file, since an empty one would look like the
        // real content.
        QCOMPARE(fichero->ExportToDisco(disco.filePath("a.js")), legible);
        QCOMPARE(QFile::exists(disco.filePath("a.js")), legible);
        QCOMPARE(Guardado(leido), datos);
    }

    void anidadoSinFin()
    {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        s.setVersion(VersionFlujo);
        // The same record 100000 times over, without an end to the nesting. The loader has to give
        // up and return false; one that called itself for each level without a limit could run out
        // of stack.
        for (int i = 0; i < 100000; ++i)
            s << qint8(0) << QString() << QDateTime() << qint32(0) << qint8(0) << qint32(1) << qint8(1);
        ZCBankDir bank;
        QVERIFY(!LeeBanco(bank, datos));
    }

    void cajaSinCerrojo()
    {
        ZCMapCajaAplicacion caja;
        // The lock is needed only to fill the bank; it is given back before the part under test.
        caja.SetBloqueada(true);
        ZCBankDir& bank = caja.GetBank();
        // A null date makes any later time stamp visible in the saved bytes, even one set within
        // the same instant.
        Fichero(bank, "a.js", "a")->SetFechaHora({});
        caja.SetBloqueada(false);
        caja.SetUnModified();
        bank.SetFechaHora({});
        const QByteArray antes = Guardado(bank);
        // Made after the preparation, so that it counts none of the signals sent while the bank
        // was filled.
        QSignalSpy avisos(&bank, &ZCBankItem::signalModified);

        auto* fichero = static_cast<ZCBankFile*>(bank.GetItem("a.js"));
        QTemporaryDir disco;
        QList<int> posiciones;
        QVERIFY_EXCEPTION_THROWN(bank.NewItemDir("lib"), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(bank.NewItemFile("b.js"), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(bank.DeleteItem(0), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(bank.ImportDirFromDisco(QDir(disco.path())), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(fichero->SetModified(), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(fichero->ReemplazarEnContenido("a", posiciones, Qt::CaseSensitive, "b"), NoBloqueada);
        // An exception alone is not enough: each call has to throw before its first change, so the
        // bytes, the signals and the modified flag must all be as before.
        QCOMPARE(Guardado(bank), antes);
        QVERIFY(avisos.isEmpty());
        QVERIFY(!caja.IsModified());

        caja.SetBloqueada(true);
        // The change is made on the file, but the box becomes modified and the root folder sends
        // one signal, so the notice has to travel up the tree.
        fichero->SetModified();
        QVERIFY(caja.IsModified());
        QCOMPARE(avisos.count(), 1);
    }

    void importarYExportar()
    {
        QTemporaryDir disco;
        QDir(disco.path()).mkpath("origen/lib");
        // Each file holds its own relative path as content, so a later look at an exported file
        // also tells which source it came from.
        for (const char* nombre : {"origen/a.js", "origen/lib/b.qml", "fuera"}) {
            QFile fichero(disco.filePath(nombre));
            QVERIFY(fichero.open(QIODevice::WriteOnly));
            fichero.write(nombre);
        }
        QVERIFY(QFile::link(disco.filePath("fuera"), disco.filePath("origen/enlace.js")));

        ZCBankDir bank;
        bank.SetNombre("salida");
        QVERIFY(bank.ImportDirFromDisco(QDir(disco.filePath("origen"))));
        QVERIFY(bank.ImportFileFromDisco(disco.filePath("fuera")));
        // A directory, a link and a missing file are all refused by the import of a single file.
        QVERIFY(!bank.ImportFileFromDisco(disco.filePath("origen")));
        QVERIFY(!bank.ImportFileFromDisco(disco.filePath("origen/enlace.js")));
        QVERIFY(!bank.ImportFileFromDisco(disco.filePath("nada")));
        QCOMPARE(Nombres(bank), QStringList({"origen", "fuera"}));
        // The folder comes first although a.js was there too, and enlace.js is absent: importing a
        // directory leaves links out without failing.
        QCOMPARE(Nombres(static_cast<ZCBankDir&>(*bank.GetItem("origen"))), QStringList({"lib", "a.js"}));

        QVERIFY(bank.ExportToDisco(QDir(disco.filePath("todo")), false));
        QCOMPARE(EnDisco(disco.filePath("todo/salida/origen/a.js")), QByteArray("origen/a.js"));
        // With true, only what the client needs on its disk is written. The page b.qml goes out;
        // a.js is named by no page and stays behind.
        QVERIFY(bank.ExportToDisco(QDir(disco.filePath("cliente")), true));
        QCOMPARE(EnDisco(disco.filePath("cliente/salida/origen/lib/b.qml")), QByteArray("origen/lib/b.qml"));
        QCOMPARE(EnDisco(disco.filePath("cliente/salida/origen/a.js")), QByteArray("(none)"));

        // A marked folder takes all that it holds along.
        bank.GetItem("origen")->SetParaDiscoCliente(true);
        // Exports into the folder filled above, so files that are already there must not make it
        // fail.
        QVERIFY(bank.ExportToDisco(QDir(disco.filePath("cliente")), true));
        QCOMPARE(EnDisco(disco.filePath("cliente/salida/origen/a.js")), QByteArray("origen/a.js"));
    }

    /// A page finds on the client's disk what it needs, wherever that lies; no other script can be read there.
    void unaPaginaConLoSuyo()
    {
        ZCBankDir bank;
        bank.SetNombre("b");
        ZCBankDir* paginas = bank.NewItemDir("paginas");
        ZCBankDir* comun = bank.NewItemDir("comun");
        // The apostrophe in "don't" has no partner. A scan that paired it with a later quote would
        // miss the names that follow.
        Fichero(*paginas, "stock.qml", "// don't\nimport \"util.js\" as U\nImage { source: '../comun/logo.bmp' }");
        // Reached only through stock.qml, and itself the way to suma.js, so the search has to
        // follow scripts as well as pages.
        Fichero(*paginas, "util.js", ".import \"../comun/suma.js\" as S");
        // No script names this picture in full, yet it is expected on the disk.
        Fichero(*paginas, "estado1.png", "");
        Fichero(*paginas, "claves.js", "");
        // Names the script that led here, so the search runs in a circle and has to remember what
        // it has visited.
        Fichero(*comun, "suma.js", "'../paginas/util.js'");
        Fichero(*comun, "logo.bmp", "");
        // This one and the util.js in the root share their name with the one that stock.qml
        // imports. Names are resolved from the folder of the file that uses them, so both must
        // stay behind.
        Fichero(*comun, "util.js", "");
        Fichero(bank, "util.js", "");
        const QTemporaryDir disco;
        QVERIFY(bank.ExportToDisco(QDir(disco.path()), true));
        QStringList hay;
        // Keeps the last two parts of each path: a file in paginas gives "paginas/util.js", one
        // directly in the root would give "b/util.js".
        for (QDirIterator i(disco.filePath("b"), QDir::Files, QDirIterator::Subdirectories); i.hasNext();)
            hay.append(i.next().section('/', -2));
        // QDirIterator promises no order.
        hay.sort();
        QCOMPARE(hay, QStringList({"comun/logo.bmp", "comun/suma.js", "paginas/estado1.png", "paginas/stock.qml",
                                   "paginas/util.js"}));
    }

    void exportarNombresPeligrosos()
    {
        QTemporaryDir disco;
        // The target does not exist, so writing through the link would create it. That makes the
        // later checks for "fuera" meaningful.
        QVERIFY(QFile::link(disco.filePath("fuera"), disco.filePath("enlace")));
        ZCBankDir bank;
        bank.SetNombre("b");
        for (const char* nombre : {"../fuera", "..", "a/b", "bueno.js"})
            Fichero(bank, nombre, "x");
        // One refused name makes the whole result false, but the export goes on: bueno.js, last in
        // the list, is still written.
        QVERIFY(!bank.ExportToDisco(QDir(disco.path()), false));
        QCOMPARE(QDir(disco.filePath("b")).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot),
                 QStringList("bueno.js"));
        QVERIFY(!QFile::exists(disco.filePath("fuera")));

        QVERIFY(QFile::remove(disco.filePath("b/bueno.js")));
        // Now the file to be written is itself a link out of the folder, with a name that was
        // accepted before.
        QVERIFY(QFile::link(disco.filePath("fuera"), disco.filePath("b/bueno.js")));
        QVERIFY(!bank.ExportToDisco(QDir(disco.path()), false));
        QVERIFY(!QFile::exists(disco.filePath("fuera")));
        // The same for the folder of the bank: first its name is that of a link, then "..", which
        // from "b" would lead up into the temporary directory.
        bank.SetNombre("enlace");
        QVERIFY(!bank.ExportToDisco(QDir(disco.path()), false));
        bank.SetNombre("..");
        QVERIFY(!bank.ExportToDisco(QDir(disco.filePath("b")), false));
    }
};

// Runs without a GUI application. The moc file below is needed because the class with Q_OBJECT is
// declared in a source file.
QTEST_GUILESS_MAIN(TestBank)
#include "tst_bank.moc"
