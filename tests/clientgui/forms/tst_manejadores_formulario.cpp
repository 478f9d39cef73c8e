/*
 * Opens a form on an article, wires one handler to one signal of the form or of a control, and
 * lets the test act on that form halfway through the handler's steps. CreaFormulario builds the
 * form, Abre opens it, and Provoca raises the signal if opening has not already done so. The
 * handler's message AHORA then arrives in onMensaje, which runs m_haz. Afterwards the tests check
 * the counters and use m_otro, which locks records apart from the form, to see that no article is
 * still held. The counters, m_haz and m_mensajes are shared, so the tests that use them set them
 * before each opening.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Proceso.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/RetiraVista.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QTreeWidget>
#include <QWebElement>
#include <QWebFrame>
#include <QWebView>

/// A handler may do whatever it likes with the form that has called it, at every event that a form has.
class tst_manejadores_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // QTest also runs this after a row that failed halfway, so a dialog that an early return left
    // open does not reach the next row.
    void cleanup() { m_dialogo.reset(); }
    void puedenHacerloTodo_data();
    void puedenHacerloTodo();
    void loQueDeshaceElServidorNoSeQuedaAMedias_data() { puedenHacerloTodo_data(); }
    void loQueDeshaceElServidorNoSeQuedaAMedias();
    void unProcesoPuedeImpedirQueSeAbra();

    // QTest takes only slots without parameters for tests, so this one can stay among them.
    void onMensaje(const QString& texto, int);

private:
    /// `ocupada`: the handler also writes into another record, which may be busy.
    ZCMapObjeto* CreaFormulario(EMISignalEventoConnect, const QString& control, bool ocupada = false);
    void ProvocaEnPagina(EMISignalEventoConnect, ZCWebView*);
    void Provoca(EMISignalEventoConnect, const QString& control);
    /// Articles that somebody keeps still, though no form is open; empty for none.
    QString Retenidas()
    {
        // Tries to lock each article through m_otro. A lock held elsewhere comes back as an Aviso,
        // whose text becomes the result; if all can be locked, Confirma lets them go again and the
        // text stays empty.
        QString motivo;
        try {
            for (Ficha& libre : m_otro->Lee("ARTICULOS", "ID"))
                m_otro->Bloquea(libre);
            m_otro->Confirma();
        } catch (const Aviso& aviso) {
            motivo = aviso.texto;
        }
        return motivo;
    }
    /// Also while it is being opened.
    static ZCPVControlFormulario* Vista()
    {
        // m_dialogo is assigned only once Abre has returned, so a handler that runs during the
        // opening could not reach the form through it. Looking among the top-level windows works
        // in both cases, and gives null once the form is gone.
        for (QWidget* ventana : QApplication::topLevelWidgets()) {
            auto* dialogo = qobject_cast<ZCFormularioDlg*>(ventana);
            if (dialogo && dialogo->GetPVC())
                return qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
        }
        return nullptr;
    }

    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_accion = nullptr; ///< raises a signal of the form
    QTemporaryDir m_carpeta;
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
    std::function<void()> m_haz; ///< what the handler does in the middle of its steps
    // m_veces counts the AHORA messages since the last reset, m_dentro how many are being dealt
    // with right now, and m_anidadas those that began while another was still under way.
    int m_veces = 0, m_dentro = 0, m_anidadas = 0;
};

void tst_manejadores_formulario::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    m_accion = Nuevo(m_caja, moAction, "AVISA", "Avisa");
    SetComandoAction(m_accion, accDispararSignal);
    // ProvocaEnPagina loads this page to set off the loading signals. The file is closed, and so
    // fully written, when the function ends.
    QFile pagina(m_carpeta.filePath("otra.html"));
    QVERIFY(pagina.open(QIODevice::WriteOnly));
    pagina.write("<p>Otra</p>");
}

void tst_manejadores_formulario::onMensaje(const QString& texto, int)
{
    if (texto != "AHORA") {
        if (!texto.isEmpty() && !texto.startsWith("Cargando")) // pages say so in the status line
            m_mensajes << texto;
        return;
    }
    ++m_veces;
    // Looked at before m_dentro goes up: the first call finds 0 and adds nothing. If m_haz runs an
    // event loop and the handler starts again inside it, that call finds 1, m_anidadas becomes 1
    // and the test fails.
    m_anidadas += m_dentro > 0;
    ++m_dentro;
    // Only the first message acts. Closing or moving the form may raise the same signal again, and
    // that must not repeat the act.
    if (m_veces == 1)
        m_haz();
    // The counters belong to the test and not to the form, so this holds even when m_haz has
    // destroyed the form.
    --m_dentro;
}

ZCMapObjeto* tst_manejadores_formulario::CreaFormulario(EMISignalEventoConnect signal, const QString& control,
                                                        bool ocupada)
{
    // The forms stay in m_caja for the whole run, so each call needs an identifier of its own:
    // MANEJA1, MANEJA2 and so on.
    static int numero = 0;
    const QByteArray id = "MANEJA" + QByteArray::number(++numero);
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), "Manejadores", Busca(m_caja, moTabla, "ARTICULOS"));
    SetAnchoFormulario(formulario, 500);
    SetAltoFormulario(formulario, 300);
    // With this style the open form holds a lock on its record, which gives Retenidas something to
    // find if the form goes away without letting it go.
    formulario->SetEstilos(eoBloqueoDuro);
    const auto pon = [formulario](EMITipoControl tipo, const char* suyo, const char* contenido, const QRect& lugar) {
        ZCMapObjeto* nuevo = formulario->NewObjeto(moControl);
        SetTipoControl(nuevo, tipo);
        nuevo->SetIdentificadorOnly(Id(suyo), true);
        SetRectControl(nuevo, lugar);
        SetContenidoControl(nuevo, Formula(contenido));
        return nuevo;
    };
    pon(ctEdicionAlfabetica, "A", "#NAME", {10, 10, 200, 24});
    pon(ctEdicionAlfabetica, "B", "#EAN", {10, 40, 200, 24});
    pon(ctBoton, "BOTON", "\"Haz\"", {10, 70, 100, 28});
    pon(ctCajaDeTextoEnriquecido, "TEXTO", "#DESCRIPCION", {10, 110, 200, 100});
    pon(ctTreeWidget, "ARBOL", "", {220, 10, 200, 200});
    // The page lies where the tree is and is made only for the rows that need it. ProvocaEnPagina
    // clicks its link, and waits for its input to know that the page has been read.
    if (control == "PAGINA")
        pon(ctVisorHtml, "PAGINA", "\"<a href='http://localhost/'>Ir</a><br><input>\"", {220, 10, 200, 200})
            ->SetDataPropiedad(Control_Opciones, qint8(1));
    QList<ZCMapObjeto*> variables;
    formulario->CreaVariablesEventParam(variables);
    // EAN is changed before the message, so m_haz always meets a form with unsaved changes and a
    // handler that has not finished.
    std::vector<Paso> pasos = {{ciModificarCampo, {"EAN", "#EAN+\"1\""}, {}}, {ciMensaje, {"\"AHORA\""}, {}}};
    // Goes through the articles by ID and adds "!" to each NAME. The records before the locked one
    // are written first, so there is something to undo when the loop reaches it.
    if (ocupada)
        pasos.push_back({ciCargarLista,
                         {"ARTICULOS", "ID"},
                         {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NAME", "#NAME+\"!\""}, {}}}}}});
    PonPasos(Nuevo(formulario, moEventoSlot, "MANEJADOR", "Manejador"), pasos);
    ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, control);
    SetSignalEventoConnect(conexion, signal);
    // This signal has to say which action it listens to; for the others the control and the signal
    // are enough.
    if (signal == sgAccionDisparada)
        SetActionEventoConnect(conexion, m_accion->GetFullID());
    SetIDSlotEventoConnect(conexion, Id("MANEJADOR"));
    return formulario;
}

void tst_manejadores_formulario::ProvocaEnPagina(EMISignalEventoConnect signal, ZCWebView* pagina)
{
    auto* web = qobject_cast<QWebView*>(pagina->GetWebView());
    QWebFrame* marco = web->page()->mainFrame();
    // The page loads in the background, and until its elements exist there is nothing to click.
    QTRY_VERIFY(!marco->findFirstElement("input").isNull());
    if (signal == sgLinkClicked) {
        // With its links delegated, the view announces the click instead of following the link.
        pagina->setLinkDelegationPolicy(ZCWebView::DelegateAllLinks);
        QTest::mouseClick(web, Qt::LeftButton, {}, marco->findFirstElement("a").geometry().center());
    } else if (signal == sgContentsChanged) {
        emit web->page()->contentsChanged();
    } else {
        // One load serves the start, the progress, the end and the change of address, as this file
        // is not what the view showed before.
        pagina->load(QUrl::fromLocalFile(m_carpeta.filePath("otra.html")));
    }
}

void tst_manejadores_formulario::Provoca(EMISignalEventoConnect signal, const QString& control)
{
    // An empty control stands for the form itself, as in the connection that CreaFormulario makes.
    auto* widget = control.isEmpty() ? m_formulario.data() : m_formulario->GetControl(control);
    QVERIFY(widget);
    if (auto* pagina = qobject_cast<ZCWebView*>(widget)) {
        ProvocaEnPagina(signal, pagina);
        return;
    }
    auto* arbol = qobject_cast<QTreeWidget*>(widget);
    // Two items, so that choosing the second is a real change of current item.
    if (arbol) {
        new QTreeWidgetItem(arbol, {"Uno"});
        new QTreeWidgetItem(arbol, {"Dos"});
    }
    // Needs a tree. A row with sgItemCambio on the form itself therefore counts on the opening to
    // raise the signal, as Provoca is not called once m_veces is above 0.
    const auto elige = [arbol](int n) { arbol->setCurrentItem(arbol->topLevelItem(n)); };
    switch (signal) {
    case sgGanaFoco: widget->setFocus(); break;
    // The control must have the focus before it can lose it to B.
    case sgPierdeFoco:
        widget->setFocus();
        m_formulario->GetControl(QString("B"))->setFocus();
        break;
    // One key click gives a press, a release and a changed value. It goes to whatever has the
    // focus, which may be an editor inside the control.
    case sgTeclaPulsada:
    case sgTeclaSoltada:
    case sgValueChanged:
        widget->setFocus();
        QTest::keyClick(qApp->focusWidget(), Qt::Key_X);
        break;
    case sgRatonPulsado:
    case sgRatonSoltado:
    case sgBotonPulsado: QTest::mouseClick(widget, Qt::LeftButton); break;
    case sgRatonDobleClick: QTest::mouseDClick(widget, Qt::LeftButton); break;
    case sgRatonMovimiento: {
        // Sent straight to the widget, so the test does not depend on where the real pointer is.
        QMouseEvent mueve(QEvent::MouseMove, QPointF(3, 3), Qt::NoButton, Qt::NoButton, Qt::NoModifier);
        QCoreApplication::sendEvent(widget, &mueve);
        break;
    }
    case sgVentanaMovida: widget->move(5, 5); break;
    // Both measures change, so there is always a new size to tell.
    case sgVentanaRedimensionada: widget->resize(widget->width() - 9, widget->height() - 1); break;
    case sgOnHide:
    case sgOnShow:
        widget->hide();
        // The handler of sgOnHide may already have destroyed the form, and the widget with it;
        // only then does m_formulario turn null.
        if (m_formulario)
            widget->show();
        break;
    // This one comes later, from the event loop, which is why the tests wait for m_veces instead
    // of reading it at once.
    case sgTimer: m_formulario->startTimer(1); break;
    case sgItemCambio: elige(1); break;
    case sgItemPreCambio: m_formulario->SetDir(3); break;
    case sgItemActivado: emit arbol->itemActivated(arbol->topLevelItem(0), 0); break;
    case sgItemSimpleClick: emit arbol->itemClicked(arbol->topLevelItem(0), 0); break;
    case sgItemDobleClick: emit arbol->itemDoubleClicked(arbol->topLevelItem(0), 0); break;
    case sgDropFinalizado: m_formulario->emitSignalDropFinalizado(widget); break;
    case sgAccionDisparada: m_formulario->RunAction(m_accion); break;
    case sgOnClose: m_dialogo->close(); break;
    default: break; // when the form opens
    }
}

void tst_manejadores_formulario::puedenHacerloTodo_data()
{
    QTest::addColumn<int>("signal");
    QTest::addColumn<QString>("control");
    const auto fila = [](const char* nombre, EMISignalEventoConnect signal, const char* control) {
        // The signal travels as an int, because QFETCH would need the enumeration declared as a
        // metatype.
        QTest::newRow(nombre) << int(signal) << QString(control);
    };
    fila("gana foco", sgGanaFoco, "TEXTO");
    fila("pierde foco", sgPierdeFoco, "A");
    fila("tecla pulsada", sgTeclaPulsada, "A");
    fila("tecla soltada", sgTeclaSoltada, "A");
    fila("doble clic", sgRatonDobleClick, "A");
    fila("ratón pulsado", sgRatonPulsado, "A");
    fila("ratón soltado", sgRatonSoltado, "A");
    fila("ratón movido", sgRatonMovimiento, "A");
    fila("movida", sgVentanaMovida, "A");
    fila("redimensionada", sgVentanaRedimensionada, "");
    fila("cambio de ítem", sgItemCambio, "ARBOL");
    fila("ítem activado", sgItemActivado, "ARBOL");
    fila("ítem clic", sgItemSimpleClick, "ARBOL");
    fila("ítem doble clic", sgItemDobleClick, "ARBOL");
    // This signal and the next come while the form opens. By the time Abre returns m_veces is
    // above 0, and Provoca is left out.
    fila("abierto", sgPostInicializado, "");
    fila("antes de abrir", sgPreInicializacion, "");
    fila("reloj", sgTimer, "");
    fila("botón", sgBotonPulsado, "BOTON");
    fila("soltado encima", sgDropFinalizado, "A");
    fila("valor", sgValueChanged, "A");
    fila("texto", sgValueChanged, "TEXTO");
    fila("se cierra", sgOnClose, "");
    fila("se muestra", sgOnShow, "A");
    fila("se oculta", sgOnHide, "A");
    fila("va a cambiar de ficha", sgItemPreCambio, "");
    fila("otra ficha", sgItemCambio, "");
    fila("acción", sgAccionDisparada, "");
    fila("enlace pulsado", sgLinkClicked, "PAGINA");
    fila("empieza la carga", sgLoadStarted, "PAGINA");
    fila("avanza la carga", sgLoadProgress, "PAGINA");
    fila("acaba la carga", sgLoadFinished, "PAGINA");
    fila("otra dirección", sgUrlChanged, "PAGINA");
    fila("página escrita", sgContentsChanged, "PAGINA");
}

void tst_manejadores_formulario::puedenHacerloTodo()
{
    QFETCH(int, signal);
    QFETCH(QString, control);
    ZCMapObjeto* formulario = CreaFormulario(EMISignalEventoConnect(signal), control);
    const QByteArray id = formulario->GetIdentificador().GetID();
    // Each of these runs in onMensaje, between the steps of the handler. The form is built once
    // for the row and opened anew for each of them.
    const QVector<QPair<const char*, std::function<void()>>> hazanas = {
        {"lo cierra", [] { Vista()->cancel(); }},
        {"lo destruye en cuanto puede",
         [this] {
             // While the form is still being opened m_dialogo is null and there is nothing to hand
             // over. Otherwise release() gives up ownership, so the later reset() does not delete
             // the dialog a second time.
             if (m_dialogo)
                 RetiraVista(m_dialogo.release());
         }},
        {"abre un diálogo encima",
         [] {
             // exec() runs an event loop inside the handler, and the timer ends it. Events that
             // start the handler again meanwhile show up in m_anidadas.
             QMessageBox pregunta;
             QTimer::singleShot(1, &pregunta, &QDialog::accept);
             pregunta.exec();
         }},
        {"cambia la ficha",
         [] {
             ZCFicha* ficha = Vista()->GetFicha();
             ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), QString("Otro"));
         }},
        {"pasa a otra",
         [] {
             // The first step of the handler has already changed EAN, so that change is dropped
             // before the form moves to record 2.
             Vista()->DescartaCambios();
             Vista()->SetDir(2);
         }},
        {"deshace su transacción", [] { Vista()->GetProcesadorInterno()->AbortarTransaccion(); }},
    };
    for (const auto& hazana : hazanas) {
        m_haz = hazana.second;
        m_veces = m_dentro = m_anidadas = 0;
        m_mensajes.clear();
        m_dialogo = Abre(id.constData(), "ARTICULOS", 1);
        // The dialog may have outlived its form, or Abre may have returned none because the
        // handler closed it; in both cases there is nothing left to provoke.
        if (m_dialogo && m_formulario && !m_veces)
            Provoca(EMISignalEventoConnect(signal), control);
        QTRY_VERIFY2(m_veces > 0, hazana.first);
        HazLoAplazado();
        QVERIFY2(!m_anidadas, hazana.first);
        QVERIFY2(!qApp->activeModalWidget() && !qApp->activePopupWidget(), hazana.first);
        if (m_formulario)
            m_formulario->DescartaCambios();
        m_dialogo.reset();
        // Waits for the form itself to be destroyed, also when RetiraVista has it, because a form
        // still alive could rightly hold its lock when Retenidas looks.
        QTRY_VERIFY2(!m_formulario, hazana.first);
        const QString retenidas = Retenidas();
        QVERIFY2(retenidas.isEmpty(), qPrintable(hazana.first + (": " + retenidas)));
    }
}

void tst_manejadores_formulario::loQueDeshaceElServidorNoSeQuedaAMedias()
{
    QFETCH(int, signal);
    QFETCH(QString, control);
    const QByteArray id = CreaFormulario(EMISignalEventoConnect(signal), control, true)->GetIdentificador().GetID();
    const auto articulos = [this] { return m_otro->Lee("ARTICULOS", "ID"); };
    const QString antes = articulos().at(1).Texto("NAME");
    // The fourth article by ID. The handler writes the ones before it and then fails here, so the
    // second article, whose name is kept in `antes`, shows whether they were undone.
    Ficha ocupada = articulos().at(3);
    m_otro->Bloquea(ocupada);
    // A form timer would go on firing during the checks below, so the first call stops it. It is
    // looked for through Vista() because the form may still be opening.
    m_haz = [] {
        if (Vista())
            Vista()->stopTimer();
    };
    m_veces = m_dentro = m_anidadas = 0;
    m_mensajes.clear();
    // The form stands on the first article, so the second is neither its own nor the busy one, and
    // at(0) further down reads back what the form stores.
    const zdir suya = articulos()[0].GetRegistro().GetDir();
    m_dialogo = Abre(id.constData(), "ARTICULOS", suya);
    if (m_dialogo && m_formulario && !m_veces)
        Provoca(EMISignalEventoConnect(signal), control);
    QTRY_VERIFY(m_veces > 0);
    HazLoAplazado();
    m_otro->Confirma();
    QCOMPARE(m_anidadas, 0);
    // What had been written before it came to the busy one is as it was, and the user knows.
    QCOMPARE(articulos().at(1).Texto("NAME"), antes);
    QVERIFY2(m_mensajes.size() >= 1, "nothing said");
    if (m_formulario && m_dialogo && m_dialogo->isVisible() && signal != sgOnClose) {
        // The form goes on with a lock of its own, without a word about the transaction that nobody has any more.
        QVERIFY(m_formulario->GetTransaccionEnCurso());
        m_mensajes.clear();
        m_formulario->DescartaCambios();
        // Signal 12, for example, gives "12-7", so a value left by the row of another signal does
        // not pass for this one.
        const QString ean = QString::number(signal) + "-7";
        ZCFicha* ficha = m_formulario->GetFicha();
        ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("EAN")), ean);
        // The record was changed directly, so the controls are brought up to date before it is
        // stored.
        m_formulario->FichaToControles();
        QVERIFY2(m_formulario->doAltaModificacion(), qPrintable(m_mensajes.join('|')));
        m_dialogo.reset();
        QCOMPARE(articulos().at(0).Texto("EAN"), ean);
    }
    m_dialogo.reset();
    const QString retenidas = Retenidas();
    QVERIFY2(retenidas.isEmpty(), qPrintable(retenidas));
}

/// It finds a record that the form shows beside its own, and comes to one that somebody else is at.
void tst_manejadores_formulario::unProcesoPuedeImpedirQueSeAbra()
{
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "BUSCA_OTRO", "Busca otro", articulos);
    SetTipoOrigenProceso(proceso, odFicha);
    SetTablaDestinoProceso(proceso, articulos->GetFullID());
    SetTipoDestinoProceso(proceso, odFicha);
    // This process fills the extension record below, so it runs while the form opens and meets the
    // locked fourth article then.
    PonPasos(proceso, {{ciCargarLista,
                        {"ARTICULOS", "ID"},
                        {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NAME", "#NAME+\"!\""}, {}}}}}}});
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, "CON_OTRO", "Con otro", articulos);
    formulario->SetEstilos(eoBloqueoDuro);
    ZCMapObjeto* otro = Nuevo(formulario, moFichaExtension, "OTRO", "Otro");
    SetModoFichaExtension(otro, extProceso);
    SetIdProcesoFichaExtension(otro, proceso->GetFullID());
    Ficha ocupada = m_otro->Lee("ARTICULOS", "ID").at(3);
    m_otro->Bloquea(ocupada);
    m_mensajes.clear();
    // Nothing may open, and the user must be told why.
    QVERIFY(!Abre("CON_OTRO", "ARTICULOS", 1));
    QVERIFY(!m_mensajes.isEmpty());
    m_otro->Confirma();
    // The same form opens once the lock is gone, so it was the lock that stopped it. Retenidas
    // then shows that neither attempt left anything held.
    m_dialogo = Abre("CON_OTRO", "ARTICULOS", 1);
    QVERIFY(m_dialogo);
    m_dialogo.reset();
    const QString retenidas = Retenidas();
    QVERIFY2(retenidas.isEmpty(), qPrintable(retenidas));
}

QTEST_MAIN(tst_manejadores_formulario)
#include "tst_manejadores_formulario.moc"
