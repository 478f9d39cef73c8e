/*
 * Checks the dialogs in which boxes, folders and solutions are edited and chosen. A box dialog
 * takes its values when it is made, accept() validates them, and GetInfoCaja writes to the box
 * what has changed. The tests share one data box and one application box that inherits from it,
 * and run in the order of their declaration. A test that changes the inheritance therefore puts
 * back what a later one needs, and init clears the modified marks before each.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/choosers/ZCListBoxCheckCajas.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosModel.h"
#include "devgui/explorer/choosers/ZCMapCajaHerenciaDlg.h"
#include "devgui/explorer/objects/ZCDlgProyectoCarpetaPropiedades.h"
#include "devgui/explorer/solutions/ZCCajaColoresTab.h"
#include "devgui/explorer/solutions/ZCCajaDialog.h"
#include "devgui/explorer/solutions/ZCCajaGeneralTab.h"
#include "devgui/explorer/solutions/ZCCajaHerenciaTab.h"
#include "devgui/explorer/solutions/ZCSitioDialog.h"
#include "examples/ribera/Solucion.h"

#include <QComboBox>
#include <QLineEdit>
#include <QPushButton>
#include <QTest>
#include <QTimer>
#include <QTreeView>
#include <QUndoStack>

/// The dialogs on boxes and solutions.
class tst_dialogos_proyecto : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
        GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
        sitio.nombre = "prueba";
        datos = GetEstibador()->NewCajaDatos(&sitio);
        datos->SetNombre("datos");
        datos->GetPaletas().paletas.insert("Paleta2", QPalette(Qt::red));
        datos->addDefineFont("titular", QFont("Sans", 20));
        datos->SetPassword("clave");
        caja = GetEstibador()->NewCajaAplicacion(&sitio);
        caja->SetNombre("aplicación");
        // The three lists go together by position: identifier, name and version. The second box,
        // "perdida.zcd" with version 3, isn't loaded, and several tests depend on that.
        caja->SetHerencia({datos->GetIdentificador(), "perdida.zcd"}, {"datos", "perdida"}, {"", "3"});
    }
    void init()
    {
        // The two pointers have different types, and a braced list in a loop needs a single one,
        // hence the casts.
        for (ZCMapCaja* una : {static_cast<ZCMapCaja*>(datos), static_cast<ZCMapCaja*>(caja)})
            una->SetUnModified();
    }
    // Both boxes were made with the address of sitio, which is a member, so they are closed while
    // it still exists.
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

    void lookingChangesNothing()
    {
        for (ZCMapCaja* una : {static_cast<ZCMapCaja*>(datos), static_cast<ZCMapCaja*>(caja)}) {
            ZCCajaDialog dialogo(una, nullptr);
            QVERIFY(!dialogo.HaCambiado());
            dialogo.accept();
            QCOMPARE(dialogo.result(), int(QDialog::Accepted));
            dialogo.GetInfoCaja(una);
            QVERIFY(!una->IsModified());
        }
        // The password fields were left alone, and accepting must not have replaced the password
        // with what they show.
        QVERIFY(datos->IsPassword("clave"));
        ZCSitioDialog solucion(nullptr);
        solucion.SetSolucion(&sitio);
        solucion.accept();
        // A solution dialog in which nothing was changed ends as rejected even though accept() was
        // called, unlike the box dialog above.
        QCOMPARE(solucion.result(), int(QDialog::Rejected));
    }

    /// Each dialog on each project and folder of the sample solution.
    void lookingAtTheSampleChangesNothing()
    {
        ZCMainWindow ventana(QStringLiteral("prueba"));
        const Solucion solucion = CreaSolucion();
        int carpetas = 0;
        // A std::function and not auto, because the lambda calls itself to go down into the
        // folders within folders.
        const std::function<void(ZCMapCaja*, ZCProyectoCarpeta*)> mira = [&](ZCMapCaja* una,
                                                                             ZCProyectoCarpeta* dentro) {
            for (int i = 0; i < dentro->count(); ++i)
                if (dentro->GetItem(i)->EsCarpeta()) {
                    auto* carpeta = static_cast<ZCProyectoCarpeta*>(dentro->GetItem(i));
                    ZCDlgProyectoCarpetaPropiedades dialogo(nullptr, carpeta, una);
                    dialogo.show();
                    dialogo.accept();
                    ++carpetas;
                    mira(una, carpeta);
                }
        };
        for (ZCMapCaja* una : {solucion.datos, solucion.aplicacion}) {
            una->SetSitio(&sitio);
            // Comes after SetSitio, so that a modified mark found later can only come from the
            // dialogs.
            una->SetUnModified();
            ZCCajaDialog dialogo(una, nullptr);
            dialogo.show();
            dialogo.accept();
            dialogo.GetInfoCaja(una);
            mira(una, &una->GetProyecto());
            QVERIFY2(!una->IsModified(), qPrintable(una->GetNombre()));
        }
        // Without this the test would also pass if the walk had found no folders at all.
        QVERIFY(carpetas > 10);
        QCOMPARE(ventana.GetUndoStack()->count(), 0);
    }

    void onlyWhatWasChangedIsWritten()
    {
        ZCCajaDialog dialogo(caja, nullptr);
        dialogo.findChild<ZCCajaGeneralTab*>()->m_version->setText("2.0");
        // The dialog was filled before this and still has the old comments. If it wrote all its
        // fields and not just the version, "de otro" would be lost.
        caja->SetComentarios("de otro"); // meanwhile
        dialogo.accept();
        dialogo.GetInfoCaja(caja);
        QCOMPARE(caja->GetVersion(), QString("2.0"));
        QCOMPARE(caja->GetComentarios(), QString("de otro"));
        QVERIFY(caja->IsModified());
    }

    void aBoxThatIsNotLoadedStaysInherited()
    {
        ZCCajaDialog dialogo(caja, nullptr);
        auto* herencia = dialogo.findChild<ZCCajaHerenciaTab*>();
        QCOMPARE(herencia->m_heredadas->item(1)->text(), QString("?"));
        // Row 1 is the box that isn't loaded, and disinheriting it does nothing: there are still
        // two rows. Row 0, the data box, can be removed, and the other keeps its identifier and
        // its version 3.
        herencia->desheredar(herencia->m_heredadas->item(1));
        QCOMPARE(herencia->m_heredadas->count(), 2);
        herencia->desheredar(herencia->m_heredadas->item(0));
        dialogo.accept();
        dialogo.GetInfoCaja(caja);
        QCOMPARE(caja->GetIDCajasHeredadas(), QStringList("perdida.zcd"));
        QCOMPARE(caja->GetVersionesCajasHeredadas(), QStringList("3"));
        QCOMPARE(caja->GetCajasHeredadas().size(), 1);
        // Inherited again, as choosers expects to find this box among those the application
        // inherits from.
        caja->AddCajaHeredada(datos);
    }

    void whatCannotBeWrittenKeepsTheDialogOpen()
    {
        ZCCajaDialog dialogo(datos, nullptr);
        dialogo.show();
        auto* general = dialogo.findChild<ZCCajaGeneralTab*>();
        general->m_password->setText("otra");
        // The warning is modal and holds up accept(), so closing it has to be queued beforehand.
        QTimer::singleShot(0, [] { // says that the passwords differ
            if (QWidget* aviso = QApplication::activeModalWidget())
                aviso->close();
        });
        dialogo.accept();
        // The dialog was shown above so that its visibility tells whether accept() has closed it.
        // With both passwords equal it does close.
        QVERIFY(dialogo.isVisible());
        general->m_repetida->setText("otra");
        dialogo.accept();
        QVERIFY(!dialogo.isVisible());
        dialogo.GetInfoCaja(datos);
        QVERIFY(datos->IsPassword("otra"));
    }

    void aPaletteIsRenamedInTheMiddle()
    {
        ZCCajaColoresTab colores;
        colores.SetPaletas(&datos->GetPaletas());
        auto* nombres = colores.findChild<QComboBox*>();
        // Typing starts after "Pal", and the name follows each key. If the cursor jumped to the
        // end after the x, the result would be "Palxeta2yz" and not "Palxyzeta2".
        nombres->lineEdit()->setCursorPosition(3);
        QTest::keyClicks(nombres->lineEdit(), "xyz");
        QCOMPARE(colores.GetPaletas().first().first, QString("Palxyzeta2"));
        // By default an editable combo box adds the text as a new item on Return; here there must
        // still be a single palette.
        QTest::keyClick(nombres->lineEdit(), Qt::Key_Return);
        QCOMPARE(nombres->count(), 1);
    }

    void aNewSolution()
    {
        ZCSitioDialog dialogo(nullptr);
        dialogo.AddServidores({"zatp://uno"});
        auto* nombre = dialogo.findChild<QLineEdit*>();
        nombre->setText(QString::fromUtf8("acción: 1"));
        dialogo.accept();
        QCOMPARE(dialogo.result(), int(QDialog::Accepted));
        // The name is simplified: the accented letter loses its accent, the colon becomes an
        // underscore and the space stays.
        QCOMPARE(dialogo.GetNombre(), QString("accion_ 1"));
        QVERIFY(dialogo.EsLocal() && !dialogo.EsCompartida());
    }

    void choosers()
    {
        const ZCMapObjeto* tabla = datos->NewObjeto(moTabla);
        ZCListaMapObjetosDlg objetos({tabla, datos->NewObjeto(moTabla)}, nullptr);
        const QPushButton* aceptar = objetos.findChild<QPushButton*>();
        QVERIFY(!aceptar->isEnabled());
        // Calling accept() directly goes past the disabled button, and without a choice it must
        // still end as rejected and give no object.
        objetos.accept();
        QVERIFY(!objetos.GetObjeto() && objetos.result() == QDialog::Rejected);
        objetos.findChild<QTreeView*>()->setCurrentIndex(objetos.GetModelo()->index(0, 0));
        QVERIFY(aceptar->isEnabled());
        objetos.accept();
        QCOMPARE(objetos.GetObjeto(), tabla);

        ZCMapCajaHerenciaDlg herencia(caja, false, false, nullptr);
        QCOMPARE(herencia.findChild<QTreeView*>()->model()->rowCount(), 1); // the other one is not loaded
        herencia.accept();                                                  // a single choice is made already
        QCOMPARE(herencia.GetCaja(), static_cast<ZCMapCaja*>(datos));

        ZCListBoxCheckCajas marcadas;
        marcadas.AddCaja(caja);
        // Both boxes are in the list, and the one that is ticked is the one returned.
        marcadas.AddCaja(datos)->setCheckState(Qt::Checked);
        QList<ZCMapCaja*> cajas;
        marcadas.GetCajasSelect(cajas);
        QCOMPARE(cajas, QList<ZCMapCaja*>{datos});
    }

private:
    std::unique_ptr<ZCApplication> aplicacion;
    ZCSitio sitio;
    ZCMapCajaDatos* datos = nullptr;
    ZCMapCajaAplicacion* caja = nullptr;
};

QTEST_MAIN(tst_dialogos_proyecto)
#include "tst_dialogos_proyecto.moc"
