#include "clientgui/forms/qml/PaginaQml.h"

#include "clientgui/forms/LetrasDeCampo.h"
#include "clientgui/forms/qml/ZCQmlView.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/process/ZCProcesador.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoSolutionForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"
#include "devgui/shell/ZCMainWindowMap.h"

#include <QBoxLayout>
#include <QCoreApplication>
#include <QMessageBox>
#include <QQmlEngine>
#include <QUrl>

// What C++ owns, no page deletes. What its functions return, pages know by name.
static const bool conservaParaQml = [] {
    const auto conoce = [](auto... tipos) { (qRegisterMetaType<decltype(tipos)>(), ...); };
    conoce((ZRegister*)nullptr, (ZCZintraRegisterListObjectForScript*)nullptr, (ZCInfoObjectForScript*)nullptr,
           (ZCInfoProjectForScript*)nullptr, (ZCInfoSolutionForScript*)nullptr, (ZCInfoTableObjectForScript*)nullptr);
    ConservaParaQml = [](QObject* objeto) { QQmlEngine::setObjectOwnership(objeto, QQmlEngine::CppOwnership); };
    return true;
}();

static QString PathFicheroQml(const QString& servidor, const QString& fichero)
{
    QString path;
    AseguraDirQML(servidor);
    GetPathDirQML(servidor, path);
    path.chop(1);
    for (const QString& parte : fichero.split('/')) {
        if (!RutaSegura(QString(path), parte, path))
            path += QStringLiteral("/_"); // there is none of that name
    }
    return path;
}

/// Why a field cannot hold what the page has for it, for who wants to store it; empty when it can.
static QString Revisa(const ZCMapObjeto* campo, ZCDato& valor)
{
    const QString escrito = valor.GetTexto();
    const QString motivo = HazValorDeCampo(campo, valor);
    return motivo.isEmpty() ? QString() : FraseIlegible(escrito, campo->GetNombre(), motivo);
}

PaginaQml::PaginaQml(ZCPVControl& vista, ZCProcesador& procesador, const ZCMainSucursalRun& sucursal,
                     const QString& fichero)
    : m_vista(vista), m_fichero(PathFicheroQml(sucursal.GetServidor(), fichero)),
      m_host(ZCQmlView::Crea(m_fichero, &vista))
{
    const auto alFallar = [&vista] {
        try {
            throw;
        } catch (const ZCTransaccionException& excepcion) {
            if (excepcion.EstaDeshecha())
                TransaccionVista::HaAcabado(vista, vista.GetTransaccionEnCurso());
            Puerta([] { throw; });
        } catch (...) {
            Puerta([] { throw; });
        }
    };
    m_llamadas =
        std::make_unique<LlamadasDeQml>(procesador.GetProcesadorPrincipal()->m_excepcionScript, alFallar, Revisa);
    QObject::connect(m_host.get(), &ZCQmlView::error, &vista, [this] { DiErrores(); });
}

PaginaQml::~PaginaQml() = default;

void PaginaQml::PonObjetos()
{
    if (QObject* aplicacion = GetAppGlobalForJavaScript())
        m_host->setRootContextProperty(QStringLiteral("theApp"), aplicacion);
    if (auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow()))
        m_host->setRootContextProperty(QStringLiteral("theMainWindow"),
                                       new ZCZintraMainWindowForScript(*ventana, m_host.get(), &m_vista));
    m_host->setRootContextProperty(QStringLiteral("theRoot"), m_vista.root());
}

void PaginaQml::Carga(EMIResizeModeQML modo)
{
    QWidget* widget = m_host->GetWidget();
    m_host->setSource(QUrl::fromLocalFile(m_fichero));
    m_host->SetSizeHint(m_host->initialSize());
    Qt::Alignment alineamiento;
    if (modo == rqOriginal) {
        widget->setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Maximum);
        m_host->SetResizeModeSizeViewToRootObject();
        m_vista.setAutoFillBackground(true);
        QPalette paleta = m_vista.palette();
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
    QMessageBox::warning(&m_vista,
                         QCoreApplication::translate("PaginaQml", "Errores en %1: %2").arg(clase, objeto->GetNombre()),
                         errores, QMessageBox::Ok, QMessageBox::NoButton);
}
