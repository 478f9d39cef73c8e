/*
 * Runs a real server over a temporary folder and checks what the client shows and changes of its
 * shared directories, through the tree model, the dialog that chooses a directory and the editor
 * that opens this dialog. One server and one folder, shared as Casa, serve all tests, so what one
 * of them makes or deletes is what the next one finds. Listings are counted in the server's
 * request log, and error messages are collected by Anota.
 */
#include "basegui/models/ZCTreeView.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/serverdir/ZCDosDirModel.h"
#include "devgui/editors/serverdir/ZCDosDirSelectDlg.h"
#include "devgui/editors/serverdir/ZCEditBrowserDosDir.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/core/values/Senala.h"

#include <QInputDialog>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

/// The shared folders of a real server.
class TestCarpetasServidor : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup() { m_mensajes.clear(); }

    // They run in this order and build on each other: Casa starts with dos and uno, the second
    // test empties uno, the third adds nueva, and the fourth finds uno as the last of three.
    void eachDirectoryIsAskedForOnce();
    void whatIsChangedIsChangedOnTheServer();
    void aDirectoryIsChosen();
    void theServerGoesAndComes();

    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    void Arranca(const QString& puerto);
    /// How many listings the server has been asked for.
    int Listados() const;
    QString Disco(const char* senda) const { return m_carpeta.filePath(QStringLiteral("compartida/") + senda); }

    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    ZCGestorEnganchesClient m_enganches;
    QString m_url;
    QString m_enganche;
    QStringList m_mensajes;
};

// The address is read back from the server and kept, so that theServerGoesAndComes can ask for the
// same port again. A failed comparison leaves only this function, and the caller goes on.
void TestCarpetasServidor::Arranca(const QString& puerto)
{
    m_servidor = std::make_unique<ServidorLocal>(
        m_carpeta.path(), puerto, QStringList{QStringLiteral("--log-requests"), m_carpeta.filePath("peticiones")});
    m_url = m_servidor->GetAcceso().url;
    QCOMPARE(m_enganches.RemotoDiscoConectar(m_url, m_servidor->GetAcceso().usuario, m_servidor->GetAcceso().password,
                                             m_enganche),
             ErrorZatp::OK);
}

// Counts over the whole log, so tests compare with an earlier count. Without a log it gives -1,
// and a test that expects one listing more then fails.
int TestCarpetasServidor::Listados() const
{
    QFile peticiones(m_carpeta.filePath("peticiones"));
    return peticiones.open(QIODevice::ReadOnly) ? peticiones.readAll().count("ZI04 ") : -1;
}

void TestCarpetasServidor::initTestCase()
{
    QVERIFY(QDir().mkpath(Disco("uno/dentro")));
    QVERIFY(QDir().mkpath(Disco("dos")));
    QFile fichero(Disco("uno/nota.txt"));
    // One byte more than 1024, so that eachDirectoryIsAskedForOnce can see the size rounded up to
    // 2 KB.
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write(QByteArray(1025, 'x')) == 1025);
    fichero.close();
    QVERIFY(QDir().mkpath(m_carpeta.filePath("servidor")));
    QFile ajustes(m_carpeta.filePath("servidor/zserver.ini"));
    QVERIFY(ajustes.open(QIODevice::WriteOnly));
    ajustes.write("[carpetas]\n1\\nombre=Casa\n1\\ruta=" + Disco("").toUtf8() + '\n');
    ajustes.close();
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    Arranca(QStringLiteral("0"));
}

void TestCarpetasServidor::eachDirectoryIsAskedForOnce()
{
    ZCDosDirModel model;
    QTreeView arbol;
    const int antes = Listados();
    model.SetInfo(m_url, m_enganche, 23, QDir::AllEntries, QDir::Name);
    arbol.setModel(&model);
    arbol.show();
    QVERIFY(QTest::qWaitForWindowExposed(&arbol));
    const QModelIndex casa = model.index(0, 0);
    QCOMPARE(casa.data().toString(), QStringLiteral("Casa"));
    QCOMPARE(Listados(), antes);
    arbol.expand(casa);
    QCOMPARE(model.rowCount(casa), 2); // without "." and ".."
    // The view may ask again for what it shows once its events run; the count must still be one.
    QCoreApplication::processEvents();
    QCOMPARE(Listados(), antes + 1);
    const QModelIndex uno = model.GetIndexDirectorioHijo(QStringLiteral("uno"), casa);
    // The second expansion has to use what the first one fetched: one listing for Casa and one for
    // uno make two.
    for (int i = 0; i < 2; ++i) {
        arbol.expand(uno);
        arbol.collapse(uno);
    }
    QCOMPARE(Listados(), antes + 2);
    QStringList ficheros;
    QVERIFY(model.GetFicherosHijos(uno, ficheros));
    QCOMPARE(ficheros, QStringList{QStringLiteral("Casa/uno/nota.txt")});
    QCOMPARE(model.index(1, 1, uno).data().toString(), QStringLiteral("2 KB"));
}

void TestCarpetasServidor::whatIsChangedIsChangedOnTheServer()
{
    ZCDosDirModel model;
    model.SetInfo(m_url, m_enganche, 23, QDir::AllEntries, QDir::Name);
    const QModelIndex casa = model.index(0, 0);
    // Looks a directory up again at each use, as an index from before a change may no longer hold.
    const auto hijo = [&](const char* nombre, const QModelIndex& en) {
        return model.GetIndexDirectorioHijo(QString::fromLatin1(nombre), en);
    };
    QVERIFY(model.AddDirectorio(casa, QStringLiteral("tres")));
    QVERIFY(hijo("tres", casa).isValid() && QDir(Disco("tres")).exists());
    QVERIFY(model.AddDirectorio(hijo("tres", casa), QStringLiteral("dentro")));
    // What was known of a directory has another path after a rename.
    QVERIFY(model.ModDirectorio(hijo("tres", casa), QStringLiteral("cuatro")));
    QVERIFY(model.DelDirectorio(hijo("dentro", hijo("cuatro", casa))));
    QVERIFY(QDir(Disco("cuatro")).exists() && !QDir(Disco("cuatro/dentro")).exists());

    const QModelIndex uno = hijo("uno", casa);
    QModelIndex refresco;
    // The nodes lie in two directories, uno and Casa itself; what comes back to be refreshed is
    // Casa, which holds both.
    model.DelNodos({hijo("dentro", uno), model.index(1, 0, uno), hijo("cuatro", casa)}, refresco);
    QCOMPARE(refresco, casa);
    QCOMPARE(QDir(Disco("uno")).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), QStringList());
    QVERIFY(!hijo("cuatro", casa).isValid() && hijo("dos", casa).isValid());
    QVERIFY(!model.DelFichero(casa));
    QVERIFY(m_mensajes.isEmpty());
}

void TestCarpetasServidor::aDirectoryIsChosen()
{
    ZCEditBrowserDosDir editor(nullptr, true);
    editor.SetInfo(m_url, m_enganche, 23);
    QSignalSpy espia(&editor, &ZLineEditBrowser::textEdited);
    editor.show();
    const auto elige = [&] {
        // Queued before the key is pressed, since F4 runs a modal dialog and keyClick returns only
        // when that is closed.
        QTimer::singleShot(0, this, [] {
            auto* dialogo = qobject_cast<ZCDosDirSelectDlg*>(QApplication::activeModalWidget());
            auto* arbol = dialogo->findChild<ZCTreeView*>();
            for (const auto* boton : dialogo->findChildren<QPushButton*>())
                if (boton->isDefault())
                    QCOMPARE(boton->isEnabled(), arbol->selectionModel()->hasSelection());
            const QModelIndex casa = arbol->model()->index(0, 0);
            arbol->setCurrentIndex(casa);
            // The first time Casa holds dos and uno, so nueva is made; the second time it holds
            // three, and row 1 of dos, nueva, uno is the one made before.
            if (arbol->model()->rowCount(casa) < 3) {
                // The name is asked for in another modal dialog, so its answer is queued before
                // createDir.
                QTimer::singleShot(0, dialogo, [] {
                    auto* nombre = qobject_cast<QInputDialog*>(QApplication::activeModalWidget());
                    nombre->setTextValue(QStringLiteral("nueva"));
                    nombre->accept();
                });
                dialogo->createDir();
            } else {
                arbol->setCurrentIndex(arbol->model()->index(1, 0, casa));
            }
            dialogo->accept();
        });
        QTest::keyClick(editor.lineEdit(), Qt::Key_F4);
    };
    elige();
    QCOMPARE(editor.GetPathDosDir(), QStringLiteral("Casa/nueva"));
    QVERIFY(QDir(Disco("nueva")).exists());
    elige(); // the same one
    QCOMPARE(espia.count(), 1);
}

void TestCarpetasServidor::theServerGoesAndComes()
{
    ZCDosDirSelectDlg dialogo(false);
    dialogo.SetInfo(m_url, m_enganche, 23, QDir::Dirs);
    dialogo.show();
    auto* arbol = dialogo.findChild<ZCTreeView*>();
    const QModelIndex casa = arbol->model()->index(0, 0);
    arbol->expand(casa);
    const int directorios = arbol->model()->rowCount(casa);
    const QModelIndex uno = arbol->model()->index(directorios - 1, 0, casa);
    QCOMPARE(uno.data().toString(), QStringLiteral("uno"));

    // uno has not been listed yet, so expanding it must ask a server that is gone.
    Senala(m_servidor->GetProceso(), SIGKILL);
    arbol->expand(uno);
    const auto dicho = [this] { return m_mensajes.count(QStringLiteral("Error en la comunicación con el servidor")); };
    QCOMPARE(dicho(), 1);
    QVERIFY(!arbol->isExpanded(uno));
    QCOMPARE(arbol->model()->rowCount(casa), directorios);

    // Arranca builds the new server before it lets go of the old one; the old one must be gone
    // first, as both use the same port.
    m_servidor.reset();
    QVERIFY(QDir().mkpath(Disco("uno/otro")));
    Arranca(m_url.section(QLatin1Char(':'), -1));
    dialogo.SetEnganche(m_enganche);
    arbol->expand(uno);
    QCOMPARE(arbol->model()->rowCount(uno), int(QDir(Disco("uno")).count()) - 2); // without "." and ".."
    QCOMPARE(dicho(), 1);
}

QTEST_MAIN(TestCarpetasServidor)
#include "tst_carpetas_servidor.moc"
