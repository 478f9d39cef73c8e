/*
 * Checks ZCBankDirModel, the model over the tree of files in a box, together with the tree widget
 * that edits names in it and the dialog that picks a path. Two tests build a bank of their own,
 * while the others work in the bank of the sample's application box, which initTestCase creates.
 * Those look for the folder by the name "scripts", so a test that renames it has to give the name
 * back.
 */
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Proceso.h"
#include "core/model/TextoBanco.h"
#include "core/store/RenombraScript.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/script/ZCBankDirModel.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "devgui/script/ZCBankDirTreeWidget.h"
#include "examples/ribera/Solucion.h"

#include <QAbstractItemModelTester>
#include <QCheckBox>
#include <QtTest>

/// The files of a box, as a tree that can be changed, and what names them by their paths.
class tst_banco_ficheros : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        m_solucion = CreaSolucion();
        // The tests write into the bank of this box, so it has to be locked for editing from the
        // start.
        QVERIFY(m_solucion.aplicacion->EstaBloqueada());
    }

    void namesThatAreRefused_data()
    {
        QTest::addColumn<QString>("nombre");
        QTest::addColumn<bool>("vale");
        QTest::newRow("another") << "otro.js" << true;
        QTest::newRow("its own") << "a.js" << false;
        // The folder is called "b": names that differ only in case count as the same, also between
        // a file and a folder.
        QTest::newRow("taken but for the case") << "B" << false;
        QTest::newRow("empty") << "" << false;
        QTest::newRow("a folder above") << ".." << false;
        QTest::newRow("a path") << "x/y.js" << false;
    }
    void namesThatAreRefused()
    {
        QFETCH(QString, nombre);
        QFETCH(bool, vale);
        ZCBankDir raiz;
        raiz.NewItemDir(QStringLiteral("b"));
        raiz.NewItemFile(QStringLiteral("a.js"));
        ZCBankDirModel modelo;
        modelo.setBankDir(&raiz, false);
        const QModelIndex fichero = modelo.GetIndexByPath(QStringLiteral("a.js"));
        QCOMPARE(modelo.setData(fichero, nombre), vale);
        // The file was added after the folder and is therefore the last item. A refused name must
        // leave the old one in the bank, not just return false.
        QCOMPARE(raiz.GetItems().last()->GetNombre(), vale ? nombre : QStringLiteral("a.js"));
    }

    // Changes the tree first through the model and then behind its back, directly in the bank, and
    // expects the rows to agree with the bank in both cases.
    void rowsFollowTheBank()
    {
        ZCBankDir raiz;
        ZCBankDirModel modelo;
        // The tester checks the model at each of its signals, so it is attached before the bank is
        // set and sees that change too.
        const QAbstractItemModelTester tester(&modelo);
        modelo.setBankDir(&raiz, false);
        const QModelIndex carpeta = modelo.NuevaCarpeta({});
        // A name that is taken gets a number: with a space for the second folder, and without one,
        // before the ending, for the second file below.
        QCOMPARE(modelo.NuevaCarpeta({}).data().toString(), QStringLiteral("Nueva carpeta 1"));
        QVERIFY(modelo.NuevoFichero(carpeta, "js").isValid());
        const QModelIndex segundo = modelo.NuevoFichero(carpeta, "js");
        QCOMPARE(segundo.data().toString(), QStringLiteral("Nuevo1.js"));
        // A file cannot hold a folder, so the index that comes back is invalid.
        QVERIFY(!modelo.NuevaCarpeta(segundo).isValid());

        // Into itself, or to where it is: refused
        QVERIFY(!modelo.MoverItem(carpeta, carpeta).isValid());
        QVERIFY(!modelo.MoverItem(segundo, carpeta).isValid());
        // An empty index stands for the root, so the file leaves its folder and has no parent any
        // more.
        QCOMPARE(modelo.MoverItem(segundo, {}).parent(), QModelIndex());

        // By others
        auto* otra = static_cast<ZCBankDir*>(raiz.GetItem(QStringLiteral("Nueva carpeta 1")));
        otra->NewItemFile(QStringLiteral("z.css"))->CambiaContenido(QByteArray(1025, 'x'));
        const QModelIndex ajeno = modelo.GetIndexByPath(QStringLiteral("Nueva carpeta 1/z.css"));
        // Sizes are rounded up to whole kilobytes: 1025 bytes are one more than 1 KB and show as 2
        // KB.
        QCOMPARE(ajeno.sibling(0, 2).data().toString(), QStringLiteral("2 KB"));
        otra->DeleteItem(0);
        QCOMPARE(modelo.rowCount(modelo.GetIndexByPath(QStringLiteral("Nueva carpeta 1"))), 0);
        QVERIFY(modelo.EliminarItemAt(modelo.index(0, 0)));
        // Two folders and the file that was moved out made three rows at the root. One folder is
        // gone, so two have to be left on both sides.
        QCOMPARE(modelo.rowCount(), raiz.GetItems().size());
    }

    // Renames a folder and expects that the paths leading through it are rewritten wherever they
    // are written down: in the process that runs the script and in another file that includes it.
    void whatNamesAFileFollowsIt()
    {
        ZCMapCaja* caja = m_solucion.aplicacion;
        const QString id = caja->GetIdentificador();
        ZCBankDir* scripts = static_cast<ZCBankDir*>(caja->GetBank().GetItem(QStringLiteral("scripts")));
        ZCBankFile* otro = scripts->NewItemFile(QStringLiteral("incluye.js"));
        // Begins with a byte order mark and has Windows line ends, so the comparison below also
        // shows that rewriting the path leaves the other bytes alone.
        otro->CambiaContenido("\xEF\xBB\xBF// a\r\n#include \"(CurrentProject)/scripts/clasifica.js\"\r\nvar x;");
        ZCMapObjeto* proceso = caja->GetObjeto(moProceso, QLatin1String("CLASIFICAR_CLIENTES"));

        // The two are the process and the new file, whose path begins with the macro instead of
        // the identifier of the box.
        QCOMPARE(GetQuienNombraElScript(id + QStringLiteral("/scripts/clasifica.js")).size(), 2);

        ZCBankDirModel modelo;
        modelo.setBankDir(&caja->GetBank(), false);
        QVERIFY(modelo.setData(modelo.GetIndexByPath(QStringLiteral("scripts")), QStringLiteral("guiones")));
        QCOMPARE(GetPathFileScriptProceso(proceso), id + QStringLiteral("/guiones/clasifica.js"));
        QCOMPARE(otro->GetContenido(),
                 QByteArray("\xEF\xBB\xBF// a\r\n#include \"(CurrentProject)/guiones/clasifica.js\"\r\nvar x;"));
        // The tests that follow look for the folder under its old name.
        QVERIFY(modelo.setData(modelo.GetIndexByPath(QStringLiteral("guiones")), QStringLiteral("scripts")));
    }

    // While a name is edited, its ending stays out of the selection, so typing replaces only what
    // stands before it. The ending changes only when all of the text is selected first.
    void aFileKeepsItsEnding()
    {
        ZCBankDirModel modelo;
        modelo.setBankDir(&m_solucion.aplicacion->GetBank(), false);
        ZCBankDirTreeWidget arbol(&modelo, nullptr);
        arbol.show();
        // The keys go to whatever widget has the focus, and there is none until the window is
        // active.
        QVERIFY(QTest::qWaitForWindowActive(&arbol));
        // A persistent index keeps pointing to the file while its name, and perhaps its row,
        // changes.
        const QPersistentModelIndex nuevo = modelo.NuevoFichero(modelo.GetIndexByPath("scripts"), "js");
        arbol.setCurrentIndex(nuevo);
        // What is typed, and the name that results. Even a text with an ending of its own gets the
        // old one after it: "pedidos.txt" becomes "pedidos.txt.js".
        const char* const nombres[][2] = {{"pedidos", "pedidos.js"}, {"pedidos.txt", "pedidos.txt.js"}};
        for (const auto& nombre : nombres) {
            arbol.edit(nuevo);
            QTest::keyClicks(qApp->focusWidget(), nombre[0]);
            QTest::keyClick(qApp->focusWidget(), Qt::Key_Return);
            // The editor hands over its text by way of the event loop after Return, so the name is
            // waited for.
            QTRY_COMPARE(nuevo.data().toString(), QString(nombre[1]));
        }
        arbol.edit(nuevo);
        // Now the ending is selected as well, and "notas.txt" replaces the whole name.
        QTest::keyClick(qApp->focusWidget(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(qApp->focusWidget(), "notas.txt");
        QTest::keyClick(qApp->focusWidget(), Qt::Key_Return);
        QTRY_COMPARE(nuevo.data().toString(), QString("notas.txt"));
        modelo.EliminarItemAt(nuevo);
    }

    void thePathThatIsChosen_data()
    {
        QTest::addColumn<bool>("macros");
        QTest::newRow("with the macro") << true;
        QTest::newRow("without") << false;
    }
    void thePathThatIsChosen()
    {
        QFETCH(bool, macros);
        const ZCMapCaja* caja = m_solucion.aplicacion;
        ZCBankDirSelectFileDialog dialogo(caja, true, nullptr);
        dialogo.findChild<QCheckBox*>()->setChecked(macros);
        dialogo.SelectItemByPath(QStringLiteral("(CurrentProject)/scripts"));
        dialogo.accept();
        // Accepting while a folder is selected yields no path, even though something was selected.
        QVERIFY(dialogo.GetPathItemSelect().isEmpty()); // a folder
        dialogo.SelectItemByPath(QStringLiteral("(CurrentProject)/scripts/clasifica.js"));
        dialogo.accept();
        // The path to select is given with the macro in both rows. Only the result differs, as the
        // check box decides whether it begins with the macro or with the identifier of the box.
        QCOMPARE(dialogo.GetPathItemSelect(), (macros ? QStringLiteral("(CurrentProject)") : caja->GetIdentificador()) +
                                                  QStringLiteral("/scripts/clasifica.js"));
        // With the macro the path does not tell which box is meant, and the description stays
        // empty. Without it, the name of the box is given.
        QCOMPARE(dialogo.GetDescripcionProjectItemSelect(), macros ? QString() : caja->GetNombre());
    }

private:
    Solucion m_solucion{};
};

QTEST_MAIN(tst_banco_ficheros)
#include "tst_banco_ficheros.moc"
