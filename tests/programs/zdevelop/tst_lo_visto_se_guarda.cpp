/*
 * Changes something in an editor with mouse and keyboard, presses Ctrl+S without confirming the
 * edit, and checks that the change got into the project. Two tests compare a snapshot of both
 * projects from before with one from after, where the edited object must be the one difference;
 * the translation test looks for its text in the object. The last test saves nothing: it checks
 * that the window turns to the project of the script in front.
 */
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/models/ZCDragTreeView.h"
#include "core/kinds/Comun.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/script/ZCEditScript.h"
#include "tests/devgui/editors/EstadoCajas.h"
#include "tests/programs/zdevelop/Taller.h"

#include <QAction>
#include <QApplication>
#include <QTest>
#include <QTreeView>

/// What is seen in an editor is in what Ctrl+S takes, wherever the keyboard is.
class tst_lo_visto_se_guarda : public QObject
{
    Q_OBJECT
private slots:
    // Runs before each test and each row of data, so that no change is carried from one to the
    // next.
    void init() { taller = std::make_unique<Taller>(); }
    void cleanup() { taller.reset(); }

    void whatIsDrawn();
    void aTranslationBehindTheGlobe();
    void whatIsHalfTyped_data();
    void whatIsHalfTyped();
    void theProjectOfTheTextInFront();

private:
    // Covers both projects, so a change that lands in the wrong one shows as well.
    QMap<QString, QByteArray> GetEstado() const
    {
        return GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()});
    }

    std::unique_ptr<Taller> taller;
};

/// By a command, while "Objetos" has the keyboard.
void tst_lo_visto_se_guarda::whatIsDrawn()
{
    const ZCMapObjeto* logo = Taller::Busca(taller->GetDatos(), {{moDibujo, "LOGO"}});
    taller->Abre(logo);
    const auto* editor = taller->GetVentana().GetCurrentVistaMDI()->findChild<ZCImageEditor*>();
    const auto antes = GetEstado();
    taller->EnPanel<ZCDragTreeView>("Objetos")->setFocus();
    // Found by its caption: were that to change, nothing would be triggered and the comparison
    // below would fail.
    for (QAction* accion : editor->findChildren<QAction*>())
        if (accion->text() == QLatin1String("Espejo horizontal"))
            accion->trigger();
    Taller::Tecla(Qt::CTRL + Qt::Key_S);
    QCOMPARE(GetCambiados(antes, GetEstado()), GetNombreEnEstado(logo));
}

/// Left by a click beside it.
void tst_lo_visto_se_guarda::aTranslationBehindTheGlobe()
{
    const ZCMapObjeto* cliente = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    taller->Senala(cliente);
    QVERIFY(taller->PulsaPropiedad(pcNombre));
    Taller::Tecla(Qt::Key_F4);
    auto* popup = qobject_cast<ZCEditorPopup*>(QApplication::activePopupWidget());
    QVERIFY(popup);
    auto* tabla = qobject_cast<QAbstractItemView*>(popup->getEditor());
    Taller::Pulsa(tabla, tabla->model()->index(1, 1));
    QTest::keyClicks(QApplication::focusWidget(), "Buyer");
    // Lies outside the popup, up and to the left of its corner. This click is all that ends the
    // typing; no Enter is pressed.
    QTest::mouseClick(popup, Qt::LeftButton, {}, QPoint(-20, -20));
    QTRY_VERIFY(!QApplication::activePopupWidget());
    Taller::Tecla(Qt::CTRL + Qt::Key_S);
    QVERIFY(cliente->GetNombres().textos.values().contains(QStringLiteral("Buyer")));
}

void tst_lo_visto_se_guarda::whatIsHalfTyped_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<QString>("id");
    QTest::newRow("a field") << int(moTabla) << "CLIENTES";
    QTest::newRow("an item of a fixed list") << int(moTablaEstatica) << "TIPOS_CLIENTE";
    QTest::newRow("a part of a search") << int(moBusqueda) << "CLIENTES";
}
/// The name of the first part in a window.
void tst_lo_visto_se_guarda::whatIsHalfTyped()
{
    QFETCH(const int, kind);
    QFETCH(const QString, id);
    const ZCMapObjeto* objeto = nullptr;
    // The rows do not say which project holds the object; the application is asked first and the
    // first hit is kept.
    for (const ZCMapCaja* caja : {taller->GetAplicacion(), taller->GetDatos()})
        if (!objeto)
            objeto = caja->GetObjeto(EMITipoMapObjeto(kind), ZCIdentificadorPrimario(id));
    QVERIFY(objeto);
    taller->Abre(objeto);
    auto* arbol = taller->GetVentana().GetCurrentVistaMDI()->findChild<QTreeView*>();
    const auto antes = GetEstado();
    Taller::Pulsa(arbol, arbol->model()->index(1, 1, arbol->model()->index(0, 0)));
    // If the tree still has the keyboard, the click has opened no editor in the cell, and F2 does.
    if (QApplication::focusWidget() == arbol)
        Taller::Tecla(Qt::Key_F2);
    // Selects the old name so that "Zz" replaces it; the editor is still open when Ctrl+S comes.
    Taller::Tecla(Qt::CTRL + Qt::Key_A);
    Taller::Teclea(QStringLiteral("Zz"));
    Taller::Tecla(Qt::CTRL + Qt::Key_S);
    QCOMPARE(GetCambiados(antes, GetEstado()), GetNombreEnEstado(objeto));
}

/// Also of one that is written in while another project is chosen in a panel.
void tst_lo_visto_se_guarda::theProjectOfTheTextInFront()
{
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    // The empty id stands for the first process of the application that has a script, the other
    // for the script of an event in the form CLIENTE.
    for (const char* id : {"", "AJUSTA_NIF"}) {
        ZCMapObjeto* escrito =
            *id ? Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, id}}) : nullptr;
        for (ZCMapObjeto* proceso : *taller->GetAplicacion()->GetSubcaja(moProceso))
            if (!escrito && GetLenguajeScript(proceso))
                escrito = proceso;
        ventana.Abre(escrito);
        QWidget* texto = ventana.GetCurrentVistaMDI();
        QVERIFY(qobject_cast<ZCEditScript*>(texto));
        taller->VeAInicio();
        ventana.EligeCaja(taller->GetDatos());
        // Bringing the text to the front must switch back to its project at once; typing in it,
        // tried below, may take a moment, hence the QTRY there.
        ventana.SetCurrentVistaMDI(texto);
        QCOMPARE(ventana.GetCaja(), taller->GetAplicacion());
        ventana.EligeCaja(taller->GetDatos());
        texto->setFocus();
        Taller::Teclea(QStringLiteral(" "));
        QTRY_COMPARE(ventana.GetCaja(), taller->GetAplicacion());
    }
}

QTEST_MAIN(tst_lo_visto_se_guarda)
#include "tst_lo_visto_se_guarda.moc"
