/*
 * Shows a QML page inside a view and tells people what went wrong in it. The constructor makes the
 * host and ties its signals; PonObjetos gives the page its global names, and Carga loads it and
 * lays it out. Results of record operations come in through AnotaOperacion, and script failures
 * through AnotaFallos. Both only collect, and leave the telling to DiRechazadas and DiFallos,
 * which the host is asked to run after the page's handler, so that one click gives one message of
 * each kind.
 */
#include "clientgui/forms/qml/PaginaQml.h"

#include "clientgui/forms/qml/ZCQmlView.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCProcesador.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoSolutionForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/values/ErroresZatp.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"
#include "devgui/shell/ZCMainWindowMap.h"

#include <QBoxLayout>
#include <QCoreApplication>
#include <QMessageBox>
#include <QQmlEngine>
#include <QQmlError>
#include <QUrl>

// What C++ owns, no page deletes. What its functions return, pages know by name.
static const bool conservaParaQml = [] {
    // The null pointers serve only to deduce the types; each one is registered by the fold over
    // the comma.
    const auto conoce = [](auto... tipos) { (qRegisterMetaType<decltype(tipos)>(), ...); };
    conoce((ZRegister*)nullptr, (ZCZintraRegisterListObjectForScript*)nullptr, (ZCInfoObjectForScript*)nullptr,
           (ZCInfoProjectForScript*)nullptr, (ZCInfoSolutionForScript*)nullptr, (ZCInfoTableObjectForScript*)nullptr);
    // Without this, the QML engine takes over a parentless object that an invokable function
    // returns, and its garbage collector may delete it.
    ConservaParaQml = [](QObject* objeto) { QQmlEngine::setObjectOwnership(objeto, QQmlEngine::CppOwnership); };
    return true;
}();

static QString PathFicheroQml(const QString& servidor, const QString& fichero)
{
    QString path;
    AseguraDirQML(servidor);
    GetPathDirQML(servidor, path);
    path.chop(1);
    // The path grows part by part: "a/b.qml" takes two steps. RutaSegura gets a copy as its base
    // because the same variable receives the result.
    for (const QString& parte : fichero.split('/')) {
        if (!RutaSegura(QString(path), parte, path))
            path += QStringLiteral("/_"); // there is none of that name
    }
    return path;
}

/// Why a field cannot hold what the page has for it, for who wants to store it; empty when it can.
static QString Revisa(const ZCMapObjeto* campo, ZCDato& valor)
{
    // Read before HazValorDeCampo gets the value to work on, so that the sentence quotes what the
    // page gave.
    const QString escrito = valor.GetTexto();
    const QString motivo = HazValorDeCampo(campo, valor, EEscribe::programa);
    return motivo.isEmpty() ? QString() : FraseIlegible(escrito, campo->GetNombre(), motivo);
}

namespace {

struct TextosPagina
{
    Q_DECLARE_TR_FUNCTIONS(PaginaQml)
};

/// The record as it is stored now; null when it cannot be read.
std::unique_ptr<ZCClientFicha> LeeAlmacenada(const ZCFicha& ficha, zdir dir)
{
    const auto* suya = qobject_cast<const ZCClientFicha*>(&ficha);
    if (!suya || !suya->GetSucursal())
        return nullptr;
    // Reads into a new record, so that the one in the page's hands keeps its changes and the two
    // can be compared.
    auto ahora = std::make_unique<ZCClientFicha>(suya->GetSucursal(), suya->GetIDTabla());
    return ahora->Leer(dir) ? std::move(ahora) : nullptr;
}

} // namespace

// The class must declare m_fichero before m_host: members are built in order of declaration, and
// Crea needs the path.
PaginaQml::PaginaQml(ZCPVControl& vista, ZCProcesador& procesador, const ZCMainSucursalRun& sucursal,
                     const QString& fichero, const std::function<bool()>& aMedias)
    : m_vista(vista), m_fichero(PathFicheroQml(sucursal.GetServidor(), fichero)), m_aMedias(aMedias),
      m_host(ZCQmlView::Crea(m_fichero, &vista))
{
    // To be called only while an exception is being handled: a bare throw with none under way ends
    // the program.
    const auto alFallar = [&vista] {
        try {
            throw;
        } catch (const ZCTransaccionException& excepcion) {
            // When the transaction has been undone, the view is told that it is over before the
            // exception goes on to Puerta.
            if (excepcion.EstaDeshecha())
                TransaccionVista::HaAcabado(vista, vista.GetTransaccionEnCurso());
            Puerta([] { throw; });
        } catch (...) {
            Puerta([] { throw; });
        }
    };
    m_llamadas = std::make_unique<LlamadasDeQml>(
        procesador.GetProcesadorPrincipal()->m_excepcionScript, alFallar, Revisa,
        [this](const LlamadasDeQml::Operacion& operacion) { AnotaOperacion(operacion); });
    QObject::connect(m_host.get(), &ZCQmlView::error, &vista, [this] { DiErrores(); });
    QObject::connect(m_host.get(), &ZCQmlView::fallos, m_host.get(),
                     [this](const QList<QQmlError>& fallos) { AnotaFallos(fallos); });
}

PaginaQml::~PaginaQml() = default;

void PaginaQml::PonObjetos()
{
    if (QObject* aplicacion = GetAppGlobalForJavaScript())
        m_host->setRootContextProperty(QStringLiteral("theApp"), aplicacion);
    // With another kind of main window, the page does not know this name at all.
    if (auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow()))
        m_host->setRootContextProperty(QStringLiteral("theMainWindow"),
                                       new ZCZintraMainWindowForScript(*ventana, m_host.get(), &m_vista));
    m_host->setRootContextProperty(QStringLiteral("theRoot"), m_vista.root());
}

void PaginaQml::Carga(EMIResizeModeQML modo)
{
    QWidget* widget = m_host->GetWidget();
    m_host->setSource(QUrl::fromLocalFile(m_fichero));
    // Has to follow setSource: the initial size is that of the page's root object, which loading
    // creates.
    m_host->SetSizeHint(m_host->initialSize());
    // Starts empty, which lets the widget fill its cell; only the original size is centred.
    Qt::Alignment alineamiento;
    if (modo == rqOriginal) {
        widget->setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Maximum);
        m_host->SetResizeModeSizeViewToRootObject();
        m_vista.setAutoFillBackground(true);
        QPalette paleta = m_vista.palette();
        // Black shows around a page that is smaller than the view.
        paleta.setBrush(QPalette::Window, Qt::black);
        m_vista.setPalette(paleta);
        alineamiento = Qt::AlignCenter;
    } else if (modo == rqExpandir) {
        widget->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
        m_host->SetResizeModeSizeRootObjectToView();
    }
    static_cast<QBoxLayout*>(m_vista.layout())->addWidget(widget, 0, alineamiento);
    widget->show();
}

void PaginaQml::DiErrores() const
{
    const ZCMapObjeto* objeto = m_vista.GetObjetoMain();
    QString clase, errores;
    objeto->GetMapInfoNombreSingular(clase);
    m_host->GetErrors(errores);
    QMessageBox::warning(&m_vista, TextosPagina::tr("Errores en %1: %2").arg(clase, objeto->GetNombre()), errores,
                         QMessageBox::Ok, QMessageBox::NoButton);
}

// What is told once the page has done with a click or a key

void PaginaQml::AnotaOperacion(const LlamadasDeQml::Operacion& operacion)
{
    ZCFicha& ficha = operacion.ficha;
    const ZCMapObjeto* tabla = ficha.GetTabla();
    QString codigo;
    ficha.GetRegistro()->GetCampoCodigo(codigo);
    // One that could not be added may have been there already, and then been changed instead.
    const auto esta = [&](const Rechazada& una) {
        if (una.tabla != tabla || una.dir == LlamadasDeQml::deOtra)
            return false;
        // A refused record without a position is recognised by its object or its code. If adding
        // "A1" fails and the page then changes the stored "A1", the code matches and the old
        // refusal goes.
        return una.dir ? una.dir == operacion.dir : una.ficha == &ficha || (!codigo.isEmpty() && una.codigo == codigo);
    };
    // Comes before the error is looked at, so that a later success withdraws the refusal, and a
    // second failure replaces it.
    m_rechazadas.erase(std::remove_if(m_rechazadas.begin(), m_rechazadas.end(), esta), m_rechazadas.end());
    if (!operacion.error)
        return;
    QString frase;
    const bool choca = operacion.error == ErrorZatp::errorFichaColisionCampo;
    if (operacion.error == ErrorZatp::errorTransaccionDesconocida) {
        // A collision of a record that the view has in hand skips both branches and is noted with
        // an empty sentence, which DiRechazadas fills in.
        frase = TextosPagina::tr("Esta página no ha empezado ninguna transacción, y sin ella no se guarda nada.");
    } else if (!choca || !m_vista.GetFichasEnMano().contains(&ficha)) {
        const std::unique_ptr<ZCClientFicha> ahora = choca ? LeeAlmacenada(ficha, operacion.dir) : nullptr;
        frase = MotivoRechazo(operacion.error, ficha, ahora.get()).frase;
        if (frase.isEmpty()) // told
            return;
    }
    // Only the first refusal asks for the telling, so this test must stand before the append.
    if (m_rechazadas.isEmpty())
        m_host->TrasManejador([this] { DiRechazadas(); });
    m_rechazadas.append({&ficha, tabla, operacion.dir, codigo, frase});
}

void PaginaQml::DiRechazadas()
{
    QStringList frases;
    // The list is emptied as it is taken, so the next refusal asks for a telling again.
    for (const Rechazada& una : std::exchange(m_rechazadas, {})) {
        QString frase = una.frase;
        // The sentence is made only if the record still stands at the position where it collided;
        // otherwise nothing is said of it.
        if (frase.isEmpty() && una.ficha && una.ficha->GetRegistro()->GetDir() == una.dir)
            frase = MotivoParaInsistir(FalloDe(ErrorZatp::errorFichaColisionCampo), *una.ficha).frase;
        if (!frase.isEmpty())
            frases.append(una.tabla->GetNombre() + QStringLiteral(": ") + frase);
    }
    // Equal sentences go before counting: eight different ones give five and "Y 3 más", while
    // eight equal ones give a single line.
    frases.removeDuplicates();
    constexpr int maximo = 5;
    const int resto = frases.size() - maximo;
    if (resto > 0)
        frases = frases.mid(0, maximo) << TextosPagina::tr("Y %1 más.").arg(resto);
    if (!frases.isEmpty())
        GetGestorMensajes()->Send(frases.join(QStringLiteral("\n\n")), ZCGestorMensajes::Aviso);
}

void PaginaQml::AnotaFallos(const QList<QQmlError>& fallos)
{
    // Old pages warn of much that does no harm, above all while they load: that is in the log.
    if (!m_host->EstaAtendiendo() && !m_aMedias())
        return;
    for (const QQmlError& fallo : fallos) {
        // The key has the whole address, so files of the same name in different folders count
        // apart, though the message shows only the name.
        const QString lugar = fallo.url().toString() + ':' + QString::number(fallo.line());
        // What has no value yet, such as a record on its way, breaks nothing off.
        if (m_fallosDichos.contains(lugar) || fallo.description().startsWith(QLatin1String("Unable to assign")))
            continue;
        // DiFallos does not empty this set: a line that fails at every click is told the first
        // time only.
        m_fallosDichos.insert(lugar);
        if (m_fallos.isEmpty())
            m_host->TrasManejador([this] { DiFallos(); });
        m_fallos.append(
            QStringLiteral("%1:%2: %3").arg(fallo.url().fileName()).arg(fallo.line()).arg(fallo.description()));
    }
}

void PaginaQml::DiFallos()
{
    QString texto = TextosPagina::tr("Esta página ha fallado, y no ha terminado lo que estaba haciendo.");
    // Asked again at this point, because the handler may have ended its work after the failure was
    // noted.
    if (m_aMedias())
        texto += ' ' + TextosPagina::tr("Lo que tenía a medias no está guardado, y sigue bloqueado para los demás "
                                        "hasta que la cierre.");
    GetGestorMensajes()->Send(texto + QStringLiteral("\n\n") + std::exchange(m_fallos, {}).join('\n'),
                              ZCGestorMensajes::Aviso);
}
