/*
 * Opens a view, collects the entries that can be chosen in its context menu and in the window's
 * menus, then tries them one at a time. For each entry Abre sets the view up afresh, Menu clicks
 * while Efecto watches, and what was seen becomes a line of text. The entry's shortcuts go the
 * same way, and their text has to equal that of the click. Abre leaves the point to click and the
 * place of the keyboard in members, so it has to run before Menu. The solution and a draft invoice
 * are prepared before the window opens.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComboBox.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/ListView.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QGraphicsView>
#include <QHeaderView>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QStatusBar>
#include <QTimer>
#include <QtTest>

/// In every kind of view, each entry of its context menu and of the window's menus for records and lists does
/// something, and the key that stands beside it does the same.
class tst_cada_entrada : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void deCadaVista_data();
    void deCadaVista();

    // Connected by name through SLOT(), so it has to stay a slot that takes a QString and an int,
    // or the connection fails at run time without a compile error.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Text and keys are copied out of the QAction, because the menu is closed before the test uses
    // them.
    struct Entrada
    {
        QString texto;
        QList<QKeySequence> teclas;
    };

    void Abre(const ZCMapObjeto* objeto);
    QString Efecto(const std::function<void()>& da);
    /// Of the context menu when `titulo` is empty. With a number it clicks on that entry.
    QList<Entrada> Menu(const QString& titulo, int elige = -1);

    ZCMapCaja* m_caja = nullptr;
    // The entry under test may close the view. The pointer then turns null, and Efecto checks that
    // before it reads the list.
    QPointer<ZCPVControl> m_vista;
    zdir m_borrador = 0;    ///< an invoice in which people can write
    // Filled by Efecto and overwritten by its next call, so the test reads it after the click and
    // before it tries the keys.
    QStringList m_senales;  ///< that scripts have heard
    bool m_enLista = false; ///< the keyboard is in a list, not in a field
    QPoint m_ficha;         ///< where the mouse meets a record, in the window
};

void tst_cada_entrada::initTestCase()
{
    QCOMPARE(Arranca(), QString());
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    m_caja->SetBloqueada(true); // to be changed
    const auto vista = [this](EMITipoMapObjeto tipo, const char* id) { return m_caja->GetObjeto(tipo, Id(id)); };
    // These views get the extended default menu, so that their context menus have entries to try.
    SetTipoDeMenupopupRejilla(vista(moRejilla, "CLIENTES"), mpPorDefectoExtendido);
    SetTipoDeMenupopupTitanGrid(vista(moTitanGrid, "VENTAS"), mpPorDefectoExtendido);
    SetTipoDeMenupopupArbol(vista(moArbol, "FAMILIAS"), mpPorDefectoExtendido);
    SetTipoDeMenupopupCasillero(vista(moCasillero, "FICHAS"), mpPorDefectoExtendido);
    SetTipoDeMenupopupListView(vista(moListView, "TARJETAS"), mpPorDefectoExtendido);
    SetTipoDeMenupopupCoverFlow(vista(moCoverFlow, "CATALOGO"), mpPorDefectoExtendido);
    SetTipoDeMenupopupPVCListaQML(vista(moPVCListaQML, "TAREAS"), mpPorDefectoExtendido);
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    const ZCIdentificadorTotal articulo = Total(m_caja, moFormulario, "ARTICULO");
    // The combo box gets its own forms for adding, changing and deleting, so that those entries
    // have something to open.
    ZCMapObjeto* combo = Nuevo(m_caja, moComboBox, "COMBO", "Combo", articulos);
    SetFormulaContenidoComboBox(combo, Formula("#NAME"));
    SetTipoDeMenupopupComboBox(combo, mpPorDefectoExtendido);
    SetFormularioAltaComboBox(combo, articulo);
    SetFormularioModificacionComboBox(combo, articulo);
    SetFormularioBajaComboBox(combo, articulo);
    // The counterpart without a context menu. Menu finds no popup there and returns no entries,
    // which leaves this row to the window's menus.
    ZCMapObjeto* sinMenu = Nuevo(m_caja, moListView, "SIN_MENU", "Sin menú", articulos);
    SetFormulaContenidoListView(sinMenu, Formula("#NAME"));
    SetTipoDeMenupopupListView(sinMenu, mpNinguno);
    SetFormularioAltaListView(sinMenu, articulo);
    SetFormularioModificacionListView(sinMenu, articulo);
    SetFormularioBajaListView(sinMenu, articulo);
    // Messages and errors both arrive in onMensaje, so an entry that only reports something still
    // counts as having done something.
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
    // A draft with lines, and a second task.
    Sesion sesion(m_ribera->GetAcceso());
    Ficha factura = sesion.Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    sesion.Agrega(factura);
    // Taken after Agrega and kept as a number, because Abre reads the invoice anew by it each time
    // that it opens the form.
    m_borrador = factura.GetRegistro().GetDir();
    // Three lines, so that a list inside the invoice has more than one row. Abre passes over lists
    // with fewer than two.
    for (const Ficha& articulo : sesion.Lee("ARTICULOS", "ID").mid(0, 3)) {
        Ficha linea = sesion.Nueva("LINEAS");
        linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", articulo.Texto("ID")).Pon("CANTIDAD", 2);
        sesion.Agrega(linea);
    }
    Ficha aviso = sesion.Nueva("AVISOS");
    aviso.Pon("ARTICULO", sesion.Lee("ARTICULOS", "ID").first().Texto("ID"));
    sesion.Agrega(aviso);
    sesion.Confirma();
    QCOMPARE(AbreVentana(), QString());
}

void tst_cada_entrada::cleanupTestCase() { Termina(); }

void tst_cada_entrada::deCadaVista_data()
{
    // The kind travels as an int and is cast back in the test, so the enum needs no metatype. The
    // identifier doubles as the row name and is therefore unique in the table.
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("objeto");
    const std::pair<EMITipoMapObjeto, const char*> vistas[] = {
        {moRejilla, "CLIENTES"},   {moTitanGrid, "VENTAS"},          {moArbol, "FAMILIAS"},
        {moCasillero, "FICHAS"},   {moListView, "TARJETAS"},         {moCoverFlow, "CATALOGO"},
        {moComboBox, "COMBO"},     {moPVCListaQML, "TAREAS"},        {moListView, "SIN_MENU"},
        {moFormulario, "FACTURA"}, {moMultiVista, "COMPRAS"},        {moMultiVista, "ARBOL_COMPRAS"},
        {moMultiVista, "REPETIR"}, {moBlocFormularios, "REVISAR"},   {moMultipanel, "REPONER"},
        {moInforme, "TARIFA"},     {moAlternadorLista, "ARTICULOS"},
    };
    for (const auto& [tipo, objeto] : vistas)
        QTest::newRow(objeto) << int(tipo) << QString(objeto);
}

/// Anew, with the keyboard on its second record.
void tst_cada_entrada::Abre(const ZCMapObjeto* objeto)
{
    for (auto* formulario : m_ventana->findChildren<ZCPVControlFormulario*>())
        formulario->DescartaCambios(); // keys have changed it
    m_ventana->closeAllViews();
    // Views closed with deleteLater go only when this event is delivered, and processEvents does
    // not do that. Otherwise findChildren in Efecto could still meet views of the previous round.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    ZCIdentificadorPrimario tabla;
    ZCMainSucursalRunData* datos = m_cliente->GetRaiz()->GetSucursalDatos(GetTablaAsociada(objeto)->GetFullID(), tabla);
    ZCProcesador* procesador = nullptr;
    // A form works on one record, here the draft. The other kinds get a list with the records of
    // their table.
    if (objeto->GetTipo() == moFormulario) {
        auto* deFicha = new ZCProcesadorFichaClient(datos, tabla);
        deFicha->GetFicha()->Leer(m_borrador);
        procesador = deFicha;
    } else {
        auto* deLista = new ZCProcesadorListaClient(datos, tabla);
        ZCTabladir todos;
        datos->BusAll(tabla, todos);
        deLista->SetTabladir(todos);
        procesador = deLista;
    }
    procesador->InitObjetoMain(objeto);
    auto* pestana = qobject_cast<ZCViewPVC*>(m_ventana->addNewViewPVC(procesador, nullptr));
    QVERIFY(pestana);
    m_vista = pestana->GetPVControl();
    m_ventana->activateWindow(); // nobody else gives it the keyboard back after a dialog
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));

    QWidget* donde = m_vista->GetWidgetMain();
    const bool deFicha = objeto->GetTipo() == moFormulario || objeto->GetTipo() == moBlocFormularios;
    auto* lista = qobject_cast<QAbstractItemView*>(donde);
    // When the main widget is itself an item view it is the list, and those nested in it are not
    // considered.
    const bool propia = lista;
    const auto alto = [this](const QWidget* widget) { return widget->mapTo(m_ventana.get(), QPoint()).y(); };
    // Otherwise the topmost visible view with at least two rows is taken. Headers are item views
    // as well, on the same model, and have to be left out.
    for (QAbstractItemView* una : donde->findChildren<QAbstractItemView*>())
        if (!propia && una->isVisible() && una->model() && una->model()->rowCount() > 1 &&
            !qobject_cast<QHeaderView*>(una) && (!lista || alto(una) < alto(lista)))
            lista = una; // of those that it joins the first one leads the others
    // A first guess, which stays when there is no list or when no row comes into sight in time.
    m_ficha = donde->mapTo(m_ventana.get(),
                           qobject_cast<QGraphicsView*>(donde) ? QPoint(100, 91 + 22) : donde->rect().center());
    // Probes downwards at x = 40 in steps of 8 pixels until it meets the second row, or the first
    // if there is just one. With rows 20 pixels high it passes 4 and 12 and stops at 20, and the
    // click goes to 24. In an empty model the bound is qMin(1, -1) = -1, which the row of an
    // invalid index also meets, hence the isValid test.
    const auto seVe = [&] {
        for (int y = 4; y < lista->viewport()->height(); y += 8)
            if (lista->indexAt({40, y}).row() >= qMin(1, lista->model()->rowCount() - 1) &&
                lista->indexAt({40, y}).isValid()) {
                m_ficha = lista->viewport()->mapTo(m_ventana.get(), QPoint(40, y + 4));
                return true;
            }
        return false;
    };
    constexpr int ms = 1000;
    // Rows may arrive through the event loop, which keeps running during this wait. The wait ends
    // as soon as seVe has set m_ficha.
    if (lista)
        QTest::qWaitFor(seVe, ms);
    // A click on a combo box would drop its list down, and on a form without a list there is no
    // record to hit. Both are moved to position 1 directly.
    if (!qobject_cast<QComboBox*>(donde) && (lista || !deFicha))
        QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {}, m_ficha);
    else
        m_vista->SetCurrentPundir(1);
    // The test compares keys with clicks only when this is set, since a text field may use the
    // same key for itself.
    m_enLista = lista || !deFicha;
    (lista ? static_cast<QWidget*>(lista) : m_vista.data())->setFocus();
    QCoreApplication::processEvents();
}

/// What is to be seen after something was done; empty when that is nothing.
QString tst_cada_entrada::Efecto(const std::function<void()>& da)
{
    QStringList visto;
    // Gives an empty vector when the view is gone or has no list, so it can be called before and
    // after the action alike.
    const auto lista = [this] {
        auto* una = m_vista ? qobject_cast<ZCPVControlLista*>(m_vista->GetListaDeOrdenes()) : nullptr;
        return una && una->GetLista() ? una->GetLista()->GetTabladir().GetDirs() : QVector<quint32>();
    };
    // The state before the action is taken first. Everything below reports differences from it.
    QList<ZCViewMapVision*> antes, ahora;
    m_ventana->GetAllViews(antes);
    const QVector<quint32> fichas = lista();
    m_ventana->statusBar()->clearMessage();
    m_mensajes.clear();
    // What scripts hear.
    ZCPVControl* const oye = m_vista;
    // The spies sit behind shared pointers because a QSignalSpy cannot be copied into the pairs.
    // They keep what they heard even if the view is deleted meanwhile.
    const std::pair<const char*, std::shared_ptr<QSignalSpy>> senales[] = {
        {"doInsert", std::make_shared<QSignalSpy>(oye, &ZCPVControl::doInsert)},
        {"doDelete", std::make_shared<QSignalSpy>(oye, &ZCPVControl::doDelete)},
        {"tabladirChanged", std::make_shared<QSignalSpy>(oye, &ZCPVControl::tabladirChanged)}};
    QSignalSpy cesta(m_cliente->GetRaiz(), &ZCMainSucursalRunApp::cestaChanged);
    // A modal dialog keeps da() from returning, so it has to be answered from within its own event
    // loop. The timer ticks there, writes down what is shown and dismisses it, and catches a
    // following dialog on a later tick.
    QTimer reloj;
    connect(&reloj, &QTimer::timeout, this, [&] {
        QWidget* modal = QApplication::activeModalWidget();
        if (!modal || !modal->isVisible())
            return;
        const auto* deVista = qobject_cast<ZCPVCDlg*>(modal);
        const auto* caja = qobject_cast<QMessageBox*>(modal);
        // The inner parentheses matter: className() is a const char*, and adding ' ' to it
        // directly would move the pointer instead of joining text.
        visto << (deVista && deVista->GetPVC() ? deVista->GetPVC()->GetObjetoMain()->GetIdentificador().GetTexto()
                  : caja                       ? caja->text()
                                               : modal->metaObject()->className() + (' ' + modal->windowTitle()));
        // Refused rather than accepted, so that the dialog's own action is not carried out.
        if (auto* dialogo = qobject_cast<QDialog*>(modal))
            dialogo->reject();
        else
            modal->close();
    });
    constexpr int ms = 10;
    reloj.start(ms);
    da();
    // Lets queued work, such as views that open or close later, finish before the comparison.
    for (int i = 0; i < 5; ++i)
        QCoreApplication::processEvents();
    m_ventana->GetAllViews(ahora);
    for (ZCViewMapVision* vista : qAsConst(ahora))
        if (!antes.contains(vista))
            visto << "view " + vista->windowTitle();
    // Counts only. If one view closes while another opens, the sum stays the same and just the new
    // one is reported.
    if (ahora.size() < antes.size())
        visto << QStringLiteral("closed");
    // From 10 records to 9 gives "1 fewer", and to 11 gives "-1 fewer". The same number in another
    // sequence, or with other records, gives "order". A view that is gone is skipped, since its
    // empty vector would look like a loss of all records.
    if (m_vista && lista() != fichas)
        visto << (lista().size() == fichas.size() ? QStringLiteral("order")
                                                  : QString::number(fichas.size() - lista().size()) + " fewer");
    if (!cesta.isEmpty())
        visto << QStringLiteral("basket");
    visto += m_mensajes;
    // Signals are kept apart from the visible text: a signal alone does not count as an effect,
    // nor is it compared between click and key.
    m_senales.clear();
    for (const auto& [nombre, senal] : senales)
        if (!senal->isEmpty())
            m_senales << nombre;
    // Looks through the whole window, because the grid that goes into editing may sit inside
    // another view.
    for (ZCPVControl* vista : m_ventana->findChildren<ZCPVControl*>()) {
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
        if (rejilla && rejilla->EstaEditando())
            visto << QStringLiteral("row");
    }
    if (!m_ventana->statusBar()->currentMessage().isEmpty())
        visto << "says " + m_ventana->statusBar()->currentMessage();
    return visto.join(QStringLiteral("; "));
}

// Reads the usable entries and returns them. With a number it also clicks on the one at that
// position in the returned list.
QList<tst_cada_entrada::Entrada> tst_cada_entrada::Menu(const QString& titulo, int elige)
{
    QList<Entrada> entradas;
    const auto mira = [&] {
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        if (!menu)
            return;
        for (QAction* accion : menu->actions())
            if (!accion->isSeparator() && !accion->menu() && accion->isEnabled() && accion->isVisible())
                entradas.append({accion->text().remove('&'), accion->shortcuts()});
        // The condition is the same as above, so that n counts as the returned list does. With
        // Alta, a separator, a grey entry and Baja, the number 1 is Baja. The default of -1 never
        // matches, and the menu is just closed.
        int n = 0;
        for (QAction* accion : menu->actions())
            if (!accion->isSeparator() && !accion->menu() && accion->isEnabled() && accion->isVisible() &&
                n++ == elige) {
                QTest::mouseClick(menu->windowHandle(), Qt::LeftButton, {}, menu->actionGeometry(accion).center());
                return;
            }
        menu->close();
    };
    if (titulo.isEmpty()) {
        QTimer::singleShot(0, this, mira); // it waits for the answer
        QTest::mouseClick(m_ventana->windowHandle(), Qt::RightButton, {}, m_ficha);
        // If no menu came up, the timer is still waiting here. It has to run before this function
        // returns, because mira refers to local variables.
        QCoreApplication::processEvents();
        return entradas;
    }
    QMenuBar* barra = m_ventana->menuBar();
    for (QAction* accion : barra->actions())
        if (accion->text().remove('&') == titulo && accion->isEnabled()) {
            // A menu of the bar opens without blocking, so mira can be called directly after the
            // click.
            QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {},
                              barra->mapTo(m_ventana.get(), barra->actionGeometry(accion).center()));
            mira();
        }
    return entradas;
}

void tst_cada_entrada::deCadaVista()
{
    QFETCH(int, tipo);
    QFETCH(QString, objeto);
    const ZCMapObjeto* vista = m_caja->GetObjeto(EMITipoMapObjeto(tipo), Id(objeto.toLatin1().constData()));
    QVERIFY(vista);
    // Part of an entry's text, and the signal that a script has to hear when such an entry is
    // chosen.
    const std::pair<QString, QString> senales[] = {
        {"Alta", "doInsert"}, {"Baja", "doDelete"}, {"Invertir", "tabladirChanged"}, {"Quitar", "tabladirChanged"}};
    // The lists of panels are their own.
    const bool conLista = tipo != moFormulario && tipo != moInforme;
    QStringList fallos, titulos{QString(), "Ficha", "Lista", "Navegante"};
    if (tipo == moMultiVista && GetModoMultiVista(vista) == mviWizard) // it always is a dialog
        titulos = QStringList(QString());
    for (const QString& titulo : qAsConst(titulos)) {
        Abre(vista);
        const QList<Entrada> entradas = Menu(titulo);
        for (int i = 0; i < entradas.size(); ++i) {
            // Opened again for each entry, because the one before may have closed the view,
            // shortened its list or begun to edit.
            Abre(vista);
            const QString donde = titulo + '/' + entradas.at(i).texto;
            const QString hecho = Efecto([&] { Menu(titulo, i); });
            // These are to be seen next time, or by another file.
            if (hecho.isEmpty() && !donde.endsWith(QStringLiteral("configuración")))
                fallos << donde + ": nothing";
            // An entry that explains itself in the status bar is let off, since it may have
            // declined to act.
            for (const auto& [entrada, senal] : senales)
                if (conLista && !(tipo == moMultipanel && senal == "tabladirChanged") && donde.contains(entrada) &&
                    !m_senales.contains(senal) && !hecho.contains("says"))
                    fallos << donde + ": no " + senal;
            for (const QKeySequence& tecla : entradas.at(i).teclas) {
                Abre(vista);
                // Only the first stroke of a sequence is pressed. In Qt 5 it is one int with the
                // modifiers in its high bits, so Ctrl+N splits into Key_N and ControlModifier.
                const int pulsada = tecla[0];
                const QString suyo = Efecto([&] {
                    QTest::keyClick(m_ventana->windowHandle(), Qt::Key(pulsada & ~Qt::KeyboardModifierMask),
                                    Qt::KeyboardModifiers(pulsada & Qt::KeyboardModifierMask));
                });
                if (suyo != hecho && m_enLista)
                    fallos << QStringLiteral("%1: \"%2\", by %3 \"%4\"").arg(donde, hecho, tecla.toString(), suyo);
            }
            // With this variable set, the effect of each entry is printed, which helps when the
            // texts are to be compared by eye.
            if (qEnvironmentVariableIsSet("ZCL_MIRA"))
                qInfo().noquote() << donde << "->" << hecho;
        }
    }
    // Failures are gathered and compared at the end, so that one run shows them together.
    QCOMPARE(fallos.join('\n'), QString());
}

QTEST_MAIN(tst_cada_entrada)
#include "tst_cada_entrada.moc"
