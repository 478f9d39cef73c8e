#include "programs/zdevelop/ZCDevelopApplication.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/script/ZNetAccessManager.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCTraductorApp.h"

#include <QDir>
#include <QFileInfo>

static QString RutaCerrojo()
{
    QString ruta;
    GetPathFileEnganchesClient(ruta);
    QDir().mkpath(QFileInfo(ruta).path());
    return ruta + QLatin1String(".zdevelop.lock");
}

ZCDevelopApplication::ZCDevelopApplication() : ZCApplicationMap(QStringLiteral("zDevelop")), m_cerrojo(RutaCerrojo())
{
    m_cerrojo.setStaleLockTime(0);
    m_cerrojo.tryLock();
    LoadSettings();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaCaja, GetNombre());
    // While no panel listens, errors and warnings open boxes.
    GetGestorMensajes()->SetMascarasSinReceptor(ZCGestorMensajes::SalidaCaja, ZCGestorMensajes::SalidaCaja,
                                                ZCGestorMensajes::SalidaCaja);
    SetNetAccessManagerForJavaScript(new ZNetAccessManager(this));
    GetEstibador()->SetModoEdicion(true); // private objects can be chosen, too
    GetEstibador()->LoadSitios();
    ZCGestorEnganchesClient* sesiones = GetGestorEnganchesClient();
    sesiones->LoadFile();
    if (EsPrimera())
        return;
    // Those sessions are at work in the other program: here only their servers and users are known.
    QStringList servidores;
    sesiones->GetServidores(servidores);
    for (const QString& servidor : qAsConst(servidores))
        sesiones->NewEnganche(servidor, sesiones->GetEnganche(servidor).m_sUsuario);
}

ZCDevelopApplication::~ZCDevelopApplication() = default;

#include "moc_ZCDevelopApplication.cpp"
