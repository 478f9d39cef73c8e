/*
 * Registers the main frames of the shell and its smaller dialogs. The frames are filled with
 * windows that other functions have registered: VentanasMarco copies the list as it stands, and
 * the frames build fresh widgets for the names that SeVeEnMarco accepts. It must therefore be
 * called after the forms and grids have been added. The dialogs get made-up servers, sites and
 * messages, some of them through shared managers.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCAbrirSolucionDlg.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/shell/ZCDlgCreditos.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/shell/ZCMailDlg.h"
#include "devgui/shell/ZCMailEditDlg.h"
#include "devgui/shell/ZCMainWindowMapMDI.h"
#include "devgui/shell/ZCMainWindowMapVision.h"
#include "devgui/shell/ZCViewMapVision.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/ZCUserPasswordDlg.h"
#include "examples/ribera/Solucion.h"

#include <QAction>
#include <QMenu>
#include <QMenuBar>
#include <QPixmap>
#include <QTimer>
#include <QToolBar>

namespace {
/// A view that shows any widget.
class VistaSimple : public ZCViewMapVision
{
public:
    // The size is taken before the widget becomes the central one, since from then on the view's
    // layout decides it. sizeHint gives this first size back to the frame.
    explicit VistaSimple(QWidget* contenido) : m_size(contenido->size())
    {
        m_szTitulo = contenido->windowTitle();
        m_icono = GetGestorRecursos()->GetIcono(moFormulario);
        setWindowTitle(m_szTitulo);
        setCentralWidget(contenido);
    }
    // No processor stands behind a plain widget, so this and the next method answer null.
    ZCProcesador* GetProcesadorActivo() override { return nullptr; }
    ZCProcesador* GetProcesadorInterno() override { return nullptr; }
    void Create_JS_ZMdiView() override {}
    QSize sizeHint() const override { return m_size; }

private:
    QSize m_size;
};

/// A frame whose views may all close.
class MarcoSimple : public ZCMainWindowMapVision
{
public:
    MarcoSimple() : ZCMainWindowMapVision(QStringLiteral("ventanas")) {}
    // Closes the views while the object is still a MarcoSimple. In the base destructor, virtual
    // calls such as CanCloseView and OnViewClosed would no longer reach the overrides below.
    ~MarcoSimple() override { closeAllViews(); }
    // The frame has no server, user or session of its own, so these three texts stay empty.
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
    void OnCurrentViewChanged(ZCViewMapVision*) override {}
    void OnViewAdded(ZCViewMapVision*) override {}
    bool CanCloseView(ZCViewMapVision*) override { return true; }
    void OnViewClosed() override {}
    void addNewViewFichaAlta(ZCProcesadorFichaClient*, ZCPVControl*) override {}
    void addNewViewFichaBaja(ZCProcesadorFichaClient*, ZCPVControl*) override {}
    void addNewViewFichaModificacion(ZCProcesadorFichaClient*, ZCPVControl*) override {}
};

// Compares the whole file name, case included. The forms' names are built from lower-cased
// identifiers, so CLIENTE is found as formulario_cliente. A name that was never registered just
// means one view fewer.
bool SeVeEnMarco(const Ventana& ventana)
{
    return QStringList{"formulario_cliente", "rejilla_articulos", "formulario_inicio"}.contains(ventana.fichero);
}

// Builds a frame in the given mode, with the menu and toolbar called PRINCIPAL from the
// application box, which must both exist. The frame is initialised before it gets menus and is
// shown before it gets views. Calling crea makes a new widget every time, so frames do not share
// their contents.
QWidget* HazMarcoConVistas(const Solucion& solucion, const ListaVentanas& contenidos, EMIModoArranqueMarco modo)
{
    auto* marco = new MarcoSimple;
    marco->resize(1100, 760);
    marco->Init(modo);
    ZCMapaAcciones acciones;
    const ZCMapObjeto* menu = solucion.aplicacion->GetObjeto(moMenu, QLatin1String("PRINCIPAL"));
    const ZCMapObjeto* barra = solucion.aplicacion->GetObjeto(moToolbar, QLatin1String("PRINCIPAL"));
    populateMenuBar(marco->menuBar(), createMenu(menu, marco, acciones));
    // Added after the application's own menus, so the window menu comes last in the bar.
    marco->menuBar()->addMenu(marco->createMenuVentana());
    marco->addToolBar(createToolbar(barra, marco, acciones));
    marco->show();
    for (const Ventana& contenido : contenidos)
        if (SeVeEnMarco(contenido))
            marco->AddView(new VistaSimple(contenido.crea()));
    // Cascading comes last, when all the subwindows are there to be arranged.
    if (modo == arrMDI)
        marco->arreglarMdiCascada();
    return marco;
}

/// The other frame, which takes any widgets.
class MarcoDeWidgets : public ZCMainWindowMapMDI
{
public:
    MarcoDeWidgets() : ZCMainWindowMapMDI(QStringLiteral("ventanas")) {}
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
};

QWidget* HazMarcoSencillo(const ListaVentanas& contenidos, bool pestanas)
{
    auto* marco = new MarcoDeWidgets;
    marco->resize(1100, 760);
    // The container, tabs or a list on the west side, is created before the views that go into it.
    // Unlike in HazMarcoConVistas, the widgets are added without a VistaSimple around them, so
    // icon and title are passed along.
    if (pestanas)
        marco->createTabMDI(ZCMainWindowMapMDI::CerrarConTecla);
    else
        marco->createStackedMDI(ZCMainWindowMapMDI::Lista, ZCMainWindowMapMDI::Oeste);
    for (const Ventana& contenido : contenidos)
        if (SeVeEnMarco(contenido))
            marco->AddVistaMDI(contenido.crea(), GetGestorRecursos()->GetIcono(moFormulario), contenido.titulo, {});
    return marco;
}

QWidget* Espera()
{
    auto* espera = new ZCEsperaServidor;
    espera->Muestra(QStringLiteral("el servidor servidor.ejemplo"));
    return espera;
}

/// Some dialogs fill their page when they are run.
template<class D>
QWidget* EnMarcha(D* dialogo)
{
    // Queued before exec because exec blocks: the timer fires inside the dialog's own event loop,
    // closes it, and exec returns. In the opposite order the call would wait for a user. The
    // dialog must not delete itself on closing, as it is returned to be shown again.
    QTimer::singleShot(0, dialogo, [dialogo] { dialogo->done(0); });
    dialogo->exec();
    return dialogo;
}

QWidget* Login()
{
    auto* dialogo = new ZCDlgServerConnect("zClient", "zatp://servidor.ejemplo", "marta", nullptr);
    dialogo->SetServidores({"zatp://servidor.ejemplo", "zatps://otro.ejemplo"});
    return dialogo;
}

QWidget* AbrirSolucion()
{
    const QString servidor = QStringLiteral("zatp://servidor.ejemplo");
    ZCSitio ribera;
    ribera.nombre = QStringLiteral("ribera");
    ribera.estilo = 0;
    ribera.servidor = servidor;
    ribera.version = QStringLiteral("1.4");
    ribera.fechaBuild = QDateTime(QDate(2026, 3, 14), QTime(10, 30));
    // The site is listed under the same server address that it carries itself, and the list is in
    // place before the dialog is created.
    GetEstibador()->SetSitiosDelServidor(servidor, {&ribera});
    return new ZCAbrirSolucionDlg(0, nullptr);
}

QWidget* PidePassword()
{
    const QPixmap dibujo(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::tg_llave, 2));
    return new ZCUserPasswordDlg(dibujo, "La página <b>intranet.ejemplo</b> pide un usuario y una contraseña.",
                                 nullptr);
}
QWidget* Correo()
{
    const char* const mensajes[][3] = {
        {"ana", "Pedido de la cafetería Bretón",
         "Quieren 12 kg de Etiopía para el jueves. ¿Queda bastante en el almacén?"},
        {"eva", "Factura 2026-0017",
         "El cliente dice que ya la ha pagado. Míralo, por favor, antes de volver a llamarle."},
        {"pablo", "El molino grande se ha parado", "No lo uséis hasta que venga el técnico."}};
    QList<ZCZatpMail*> recibidos;
    // The type doubles as the row in mensajes, so the types from Normal to Alerta must be numbered
    // from 0 and number no more than the three rows.
    for (quint8 tipo = ZCZatpMail::Normal; tipo <= ZCZatpMail::Alerta; ++tipo) {
        auto* mail = new ZCZatpMail;
        mail->m_tipo = tipo;
        mail->m_remitente.m_usuario = QString::fromUtf8(mensajes[tipo][0]);
        mail->m_asunto = QString::fromUtf8(mensajes[tipo][1]);
        mail->m_texto = QString::fromUtf8(mensajes[tipo][2]);
        recibidos.append(mail);
    }
    // The messages are handed to the shared manager before the dialog is created; the dialog's
    // constructor does not receive them.
    GetGestorZMailClient()->SetZMailsRecibidos(recibidos);
    // Nobody is there to tell who the users are.
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    return new ZCMailDlg(QStringLiteral("zatp://127.0.0.1:1"), QStringLiteral("luis"), QString(), nullptr);
}

} // namespace

void VentanasMarco(const Solucion& solucion, ListaVentanas& ventanas)
{
    // Copied before anything is added below, so the frames do not list themselves, and later
    // growth of ventanas does not affect them.
    const ListaVentanas contenidos = ventanas;
    // Takes a mode and returns the function that builds the frame. Everything is captured by
    // value, so nothing refers to this function's locals later; the boxes that solucion points to
    // must still exist when a frame is made.
    const auto marco = [=](EMIModoArranqueMarco modo) {
        return [=] { return HazMarcoConVistas(solucion, contenidos, modo); };
    };
    ventanas << Ventana{"marco_pestanas", "Ventana principal con pestañas", marco(arrTab)}
             << Ventana{"marco_ventanas", "Ventana principal con ventanas", marco(arrMDI)}
             << Ventana{"marco_una", "Ventana principal con una vista", marco(arrSDI)}
             << Ventana{"marco_sencillo", "Ventana principal sencilla con pestañas",
                        [=] { return HazMarcoSencillo(contenidos, true); }}
             << Ventana{"marco_lista", "Ventana principal sencilla con una lista",
                        [=] { return HazMarcoSencillo(contenidos, false); }}
             << Ventana{"espera", "Espera a un servidor", Espera} << Ventana{"login", "Conexión", Login}
             << Ventana{"password", "Usuario y contraseña", PidePassword}
             << Ventana{"cambiar_password", "Cambiar contraseña",
                        [] { return new ZCCambiarPasswordDlg("Al menos ocho caracteres.", nullptr); }}
             << Ventana{"acerca_de", "Acerca de", [] { return EnMarcha(new ZCDlgAcercaDe("zClient", nullptr)); }}
             << Ventana{"creditos", "Créditos", [] { return EnMarcha(new ZCDlgCreditos("zClient", nullptr)); }}
             << Ventana{"correo", "Mensajes y alertas", [] { return Correo(); }}
             << Ventana{"carta", "Mensaje nuevo",
                        [] {
                            // Static because the dialog receives its address and lives on after
                            // this function returns. Opening the window again reuses the same
                            // message, with just the sender set anew.
                            static ZCZatpMail carta;
                            carta.m_remitente.m_usuario = QStringLiteral("luis");
                            return new ZCMailEditDlg(&carta, false, true, nullptr);
                        }}
             << Ventana{"abrir_solucion", "Abrir solución", AbrirSolucion};
}
