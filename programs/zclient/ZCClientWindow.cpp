/*
 * Keeps the main window in step with its session and the calendar, and closes it without losing
 * work unasked. Signals of ClienteRun lead to a message in the status bar or to RenuevaSesion,
 * which asks for a login until one is accepted or the user gives up; from then on a SinSesion
 * watches for his next input, and only after that is he asked again. A timer tells views of a new
 * day once they are at rest. Closing asks first and takes down afterwards. Dialogs run event loops
 * of their own, so flags keep login and closing from starting twice.
 */
#include "programs/zclient/ZCClientWindow.h"

#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/app/ZCVentanas.h"
#include "clientgui/runner/OrdenesDeSesion.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/VistaDelDia.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCDlgServerConnectRun.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/RetiraVista.h"
#include "programs/zclient/ApartaMemoria.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDate>
#include <QMenu>
#include <QMessageBox>
#include <QPushButton>
#include <QScopedValueRollback>
#include <QStatusBar>
#include <QTimer>

#include <algorithm>
#include <utility>

static const char* const szLugarVentana = "Ventana";
static constexpr quint16 versionBarras = 1;

/// Knows whether the user has asked for anything since he has given up signing in.
class ZCClientWindow::SinSesion : public QObject
{
public:
    // On the application object the filter sees the events of all its widgets, whichever window
    // they belong to.
    SinSesion() { qApp->installEventFilter(this); }
    bool PideAlgo() const { return m_pide; }

protected:
    bool eventFilter(QObject*, QEvent* suceso) override
    {
        // Who closes a message has not asked for anything.
        m_pide = m_pide || ((suceso->type() == QEvent::MouseButtonPress || suceso->type() == QEvent::KeyPress) &&
                            !qobject_cast<QMessageBox*>(QApplication::activeModalWidget()));
        // It only watches: the event goes on to its receiver.
        return false;
    }

private:
    bool m_pide = false;
};

/// Tells views that somebody uses them.
class SigueLasManos : public QObject
{
public:
    using QObject::QObject;

protected:
    bool eventFilter(QObject* objeto, QEvent* suceso) override
    {
        // Views are gathered first and told afterwards. Usa may destroy widgets, which would break
        // a walk up the parents; the pointers of those that are gone become null.
        QVector<QPointer<QWidget>> vistas; // one may close others
        if (suceso->type() == QEvent::KeyPress || suceso->type() == QEvent::MouseButtonPress)
            for (auto* w = qobject_cast<QWidget*>(objeto); w; w = w->parentWidget())
                if (dynamic_cast<VistaDelDia*>(w))
                    vistas.append(w);
        for (const QPointer<QWidget>& vista : qAsConst(vistas))
            if (vista)
                dynamic_cast<VistaDelDia&>(*vista).Usa();
        return false;
    }
};

/// What is shown may depend on the date, and so may what new records begin with. Clocks are set, and computers sleep: a
/// look every few seconds finds out, before people go on.
static void SigueElCalendario(QObject* padre)
{
    constexpr int ms = 2000;
    auto* reloj = new QTimer(padre);
    reloj->setObjectName(QStringLiteral("Dia"));
    using Vistas = QVector<QPointer<QWidget>>; // one may close others
    // The day and the views still to be told live in the lambda from one tick to the next.
    QObject::connect(reloj, &QTimer::timeout, [dia = QDate::currentDate(), deAyer = Vistas()]() mutable {
        const QDate hoy = QDate::currentDate();
        // True once for each change of date, also when the clock is set back, as today's date is
        // stored in the same step.
        if (std::exchange(dia, hoy) != hoy) {
            deAyer.clear();
            for (QWidget* widget : QApplication::allWidgets()) {
                widget->update();
                if (dynamic_cast<VistaDelDia*>(widget))
                    deAyer.append(widget);
            }
        }
        if (deAyer.isEmpty())
            return;
        const LecturasRechazadas::Refresco refresco;
        const TurnoDeReloj turno(true);
        Vistas esperan;
        // The list is emptied before any view is told. Should a view open a dialog, a tick inside
        // it finds nothing to do instead of telling the same views again.
        for (const QPointer<QWidget>& vista : std::exchange(deAyer, {}))
            if (vista && !(EstaEnReposo(vista) && dynamic_cast<VistaDelDia*>(vista.data())->EmpiezaHoy()))
                esperan.append(vista);
        // Views that are busy or decline wait for the next look, two seconds later. They are
        // added, not assigned, since a tick in between may have found another new day.
        deAyer += esperan;
    });
    reloj->start(ms);
    qApp->installEventFilter(new SigueLasManos(padre));
}

ZCClientWindow::ZCClientWindow(ClienteRun* cliente)
    : ZCMainWindowMapVision(GetApplication()->GetNombre()), m_cliente(cliente)
{
    // The change is noted at once, but the views are refreshed only when nobody is waiting for the
    // server.
    const auto refresca = [this] {
        m_hayCambios = true;
        ZCEsperaServidor::Despues(this, [this] { RefrescaViews(); });
    };
    // Queued, so that neither a refresh nor a login begins inside the call that has sent the
    // signal.
    connect(cliente, &ClienteRun::refrescoCache, this, refresca, Qt::QueuedConnection);
    connect(cliente, &ClienteRun::refrescoVariableGlobal, this, &ZCClientWindow::RefrescaVariable);
    connect(cliente, &ClienteRun::engancheCaducado, this, &ZCClientWindow::RenuevaSesion, Qt::QueuedConnection);
    connect(cliente, &ClienteRun::faltaSesion, this, &ZCClientWindow::AtiendeFaltaDeSesion, Qt::QueuedConnection);
    m_renovar.setSingleShot(true);
    connect(&m_renovar, &QTimer::timeout, this, &ZCClientWindow::RenuevaSesion);
    connect(cliente, &ClienteRun::servidorAusente, this, &ZCClientWindow::MuestraAusencia, Qt::QueuedConnection);
    connect(cliente, &ClienteRun::sesionAcabada, this, &ZCClientWindow::MuestraFinDeSesion, Qt::QueuedConnection);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* ahora) { PonTeclasDeLista(ahora); });
    SigueElCalendario(this);
    MontaMarco();
    PonPrimerTamano(this, {1200, 800});
    // Comes last, so that saved settings replace the first size of 1200 by 800 and find the frame
    // already built.
    ZCSettingsMainWindow(QLatin1String(szLugarVentana)).LoadSettings(this, versionBarras, true);
}

ZCClientWindow::~ZCClientWindow() = default;

// The session

QString ZCClientWindow::GetUrlServidor() { return m_cliente->GetRaiz()->GetServidor(); }
QString ZCClientWindow::GetNombreUsuario() { return m_cliente->GetRaiz()->GetNombreUsuario(); }
QString ZCClientWindow::GetIdEnganche() { return m_cliente->GetRaiz()->GetEnganche(); }

/// The control thread looks more often than this.
static constexpr int msEstadoServidor = 15000;

/// No message opens before somebody asks for something, and who has closed it sees why nothing can be saved.
void ZCClientWindow::MuestraAusencia()
{
    statusBar()->showMessage(tr("Sin conexión con el servidor. En cuanto vuelva, podrá seguir donde estaba."),
                             msEstadoServidor);
}

static QString HayQueReabrir()
{
    return ZCClientWindow::tr("La aplicación ha cambiado en el servidor, y lo que hay en la pantalla ya no se puede "
                              "guardar. Copie lo que necesite, cierre el programa y vuelva a abrirlo.");
}

void ZCClientWindow::MuestraFinDeSesion()
{
    // Nothing is told while the login dialog is open, which says it better.
    if (!m_pideEntrada)
        statusBar()->showMessage(m_cliente->HayQueReabrir()
                                     ? HayQueReabrir()
                                     : tr("La sesión con el servidor ha terminado. Puede seguir escribiendo: la "
                                          "contraseña se le pedirá cuando guarde o abra algo."),
                                 msEstadoServidor);
}

/// The server has been asked for something without a session.
void ZCClientWindow::AtiendeFaltaDeSesion()
{
    // Without a SinSesion nobody has given up a login yet. With one, requests that the program
    // makes by itself, such as a refresh, stay silent until the user presses a key or a button.
    if (!m_sinSesion || !m_sinSesion->PideAlgo())
        return;
    if (!m_cliente->HayQueReabrir())
        return RenuevaSesion();
    // Told again for the next thing that he does.
    m_sinSesion = std::make_unique<SinSesion>();
    // The watcher is new by now, so signals that arrive while this message is open do not send it
    // again.
    GetGestorMensajes()->Send(HayQueReabrir(), ZCGestorMensajes::Aviso);
}

bool ZCClientWindow::PideEntrada(QString& servidor, QString& usuario, QString& enganche)
{
    // Set while the dialog runs its event loop, and put back on return, whichever way it ends.
    const QScopedValueRollback<bool> pidiendo(m_pideEntrada, true);
    return Dlg_And_RemotoRunConectarEnganche(
        servidor, usuario, enganche, tr("Escriba su contraseña para seguir, y pida otra vez lo que no se haya hecho."));
}

void ZCClientWindow::RenuevaSesion()
{
    // Further signals about the same lost session are dropped while the login is open.
    if (m_pideEntrada)
        return;
    // The message that tells of it is read first.
    if (qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
        // Tries again every 200 ms until the message is closed. Starting the timer anew replaces a
        // try that is pending, so several signals end in one dialog.
        constexpr int ms = 200;
        m_renovar.start(ms);
        return;
    }
    // This call may come from a signal while a try is still pending, which would ask a second
    // time.
    m_renovar.stop();
    m_sinSesion.reset();
    statusBar()->clearMessage();
    QString servidor = GetUrlServidor(), usuario = GetNombreUsuario(), enganche;
    while (PideEntrada(servidor, usuario, enganche)) {
        // The open views belong to the first user. If he signs in as somebody else, that new
        // session is ended on the server, and the dialog opens again with the old server and name.
        if (servidor != GetUrlServidor() || usuario != GetNombreUsuario()) {
            GetGestorMensajes()->Send(tr("Para trabajar con otro servidor u otro usuario cierre el programa y vuelva a "
                                         "abrirlo. Aquí sigue el trabajo de %1 en %2.")
                                          .arg(GetNombreUsuario(), GetUrlServidor()));
            GetGestorEnganchesClient()->RemotoRunDesconectar(servidor, enganche, true);
            servidor = GetUrlServidor();
            usuario = GetNombreUsuario();
            continue;
        }
        QString motivo;
        // On success the window goes on with the new session, and without a SinSesion.
        if (m_cliente->Renueva(enganche, &motivo))
            return;
        GetGestorMensajes()->Send(motivo, ZCGestorMensajes::Aviso);
        // When the application has changed, another login would not help, so the loop ends as if
        // he had given up.
        if (m_cliente->HayQueReabrir())
            break;
        // The server may have gone once more meanwhile. He is about to sign in, and nobody else would ask him again.
    }
    // PideEntrada has put m_pideEntrada back by now; otherwise this message would not show.
    MuestraFinDeSesion();
    m_sinSesion = std::make_unique<SinSesion>();
}

void ZCClientWindow::dialogChangeUserPassword() { CambiaPassword(*m_cliente->GetRaiz(), Encima()); }

// Menus of scripts and views

QMenu* ZCClientWindow::getStockMenuForMenuBar(EMIMenuStockLanzadorAction nMenu) { return m_menusEnStock.value(nMenu); }

void ZCClientWindow::setVisible(bool visible)
{
    ZCPVControl::AbreVentana([=] { ZCMainWindowMapVision::setVisible(visible); });
    ApartaMemoria(); // a start needs little
}

// Closing

bool ZCClientWindow::DejaProcesos(QSet<unsigned int>& dejados)
{
    // Without a manager or running threads there is nothing to lose, and nobody is asked.
    const ZCGestorMultitareaClient* gestor = GetGestorMultitarea();
    if (!gestor || !gestor->HayThreadsEjecutandose())
        return true;
    QList<ZCThreadProcesoClientInfo> procesos;
    gestor->GetInfoProcesos(procesos);
    QList<ZCThreadColaProcesosClientInfo> colas;
    gestor->GetInfoColas(colas);
    // What waits in queues would be lost as well, so it joins the list.
    for (const ZCThreadColaProcesosClientInfo& cola : qAsConst(colas))
        procesos += cola.procesos;

    QStringList nombres;
    for (const ZCThreadProcesoClientInfo& proceso : qAsConst(procesos)) {
        // What is ending anyway, or has been asked about before, is left out.
        if (proceso.acaba || dejados.contains(proceso.id))
            continue;
        dejados.insert(proceso.id);
        nombres << QStringLiteral("• ") +
                       (proceso.enMarcha ? proceso.titulo : tr("%1 (en espera)").arg(proceso.titulo));
    }
    if (nombres.isEmpty())
        return true;
    // At most 12 lines: 12 names are all shown, while of 15 the first 11 stay and the last line
    // says 4 more.
    constexpr int legibles = 12;
    if (nombres.size() > legibles)
        nombres = nombres.mid(0, legibles - 1) << tr("y %1 más").arg(nombres.size() - legibles + 1);
    QMessageBox pregunta(QMessageBox::Warning, windowTitle(),
                         tr("Hay trabajo en marcha. Si cierra ahora, se queda sin hacer:") + QLatin1String("\n\n") +
                             nombres.join(QLatin1Char('\n')),
                         QMessageBox::NoButton, this);
    // Titles are shown as they are, even if they look like markup.
    pregunta.setTextFormat(Qt::PlainText);
    const QAbstractButton* cierra = pregunta.addButton(tr("Cerrar de todos modos"), QMessageBox::DestructiveRole);
    QPushButton* sigue = pregunta.addButton(tr("No cerrar"), QMessageBox::RejectRole);
    // Both Enter and Escape keep the window open; only a deliberate choice gives up the work.
    pregunta.setDefaultButton(sigue);
    pregunta.setEscapeButton(sigue);
    pregunta.exec();
    return pregunta.clickedButton() == cierra;
}

void ZCClientWindow::closeEvent(QCloseEvent* pEvent)
{
    // Refused from the start, so that each early return leaves the window open. Only the last line
    // accepts.
    pEvent->ignore();
    // The questions below run event loops, in which the user may try to close the window again.
    if (m_cerrando)
        return;
    const QScopedValueRollback<bool> cerrando(m_cerrando, true);
    // Shared by both calls of DejaProcesos, so the second asks only about work that has come
    // since. It goes with this call: whoever tries to close again later is asked about everything
    // anew.
    QSet<unsigned int> dejados;
    if (!DejaProcesos(dejados))
        return;
    // Who thinks better of it finds everything as it was.
    if (!PuedenCerrarse(GetPVCs()))
        return;
    // Remembered to tell views that refused to close from new ones. If A and B were open and B is
    // left, closing stops; if only a new C is left, it goes on.
    QList<ZCViewMapVision*> antes;
    GetAllViews(antes);
    ZCMainWindowMapVision::closeAllViews();
    QList<ZCViewMapVision*> quedan;
    GetAllViews(quedan);
    if (std::any_of(quedan.cbegin(), quedan.cend(), [&](ZCViewMapVision* vista) { return antes.contains(vista); }))
        return;
    // Runs only when the views from before are gone, so a handler does not hear of a close that
    // they have stopped.
    LanzaSuceso(sgOnClose);
    // What was saved or closed may have sent more to the background.
    if (!DejaProcesos(dejados))
        return;
    // Handlers may have opened a new start page. Nobody hears of its end.
    const QScopedValueRollback<bool> sinSucesos(m_enManejador, true);
    // Read again, as the handlers of the event may have opened or closed views.
    GetAllViews(quedan);
    for (ZCViewMapVision* vista : qAsConst(quedan)) {
        // Taken out directly, with no question: from here on the window does close.
        RemoveView(vista);
        RetiraVista(vista);
    }
    // Saved only now that closing is certain; an attempt given up earlier writes nothing.
    ZCSettingsMainWindow(QLatin1String(szLugarVentana)).SaveSettings(this, versionBarras);
    if (auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication()))
        aplicacion->SaveSettings();
    pEvent->accept();
}

#include "moc_ZCClientWindow.cpp"
