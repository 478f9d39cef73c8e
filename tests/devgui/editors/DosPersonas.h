#pragma once

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/core/values/Senala.h"

#include <QDateTime>
#include <QTemporaryDir>
#include <QTextStream>

#include <functional>

/// For tests: opens the sample solution of a server as developers do. The application box; it has the data box with it.
/// Throws an Aviso when that cannot be.
inline ZCMapCajaAplicacion* AbreRibera(const Acceso& acceso)
{
    QString sesion;
    QList<ZCSitio*> sitios;
    Exige(GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, sesion, sitios),
          QStringLiteral("entrar"));
    GetEstibador()->SetSitiosDelServidor(acceso.url, sitios);
    qDeleteAll(sitios);
    sitios.clear();
    GetEstibador()->GetSitiosDelServidor(acceso.url, sitios);
    ZCMapCajaAplicacion* caja = nullptr;
    for (const ZCSitio* sitio : qAsConst(sitios))
        if (sitio->nombre == QLatin1String("ribera"))
            caja = GetEstibador()->LoadCajaAplicacion(sitio, QStringLiteral("ribera.zca"), {}, nullptr);
    if (!caja || !GetEstibador()->GetCaja(QStringLiteral("ribera.zcd")))
        throw Aviso{QStringLiteral("The solution could not be opened")};
    GetEstibador()->SetModoEdicion(true);
    return caja;
}

/// For tests: the sample solution on a server of its own, open here, and somebody else who works in the same boxes from
/// another computer. Throws an Aviso when that cannot be.
class DosPersonas
{
public:
    DosPersonas() : m_servidor(m_carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"))
    {
        QString dicho;
        QTextStream salida(&dicho);
        const Acceso& acceso = m_servidor.GetAcceso();
        Instala(acceso, salida);
        aplicacion = AbreRibera(acceso);
        datos = GetEstibador()->GetCaja(QStringLiteral("ribera.zcd"));
        QList<ZCSitio*> suyos;
        Exige(m_otro.RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, m_suya, suyos),
              QStringLiteral("entrar"));
        qDeleteAll(suyos);
    }
    ~DosPersonas()
    {
        Sigue();
        GetEstibador()->CerrarAllCajas();
    }
    DosPersonas(const DosPersonas&) = delete;
    DosPersonas& operator=(const DosPersonas&) = delete;

    /// Takes a box for editing here.
    static bool Edita(ZCMapCaja* caja)
    {
        bool releida = false;
        return GetEstibador()->BloquearCaja(caja, false, releida);
    }
    /// The other one does, or goes.
    bool LaToma(const ZCMapCaja* caja)
    {
        return RemotoDevCajaLockAbrir(Url(), m_suya, QStringLiteral("ribera"), caja->GetIdentificador(), 0, m_leida) ==
               ErrorZatp::OK;
    }
    bool LaDeja(const ZCMapCaja* caja)
    {
        return RemotoDevCajaUnlock(Url(), m_suya, caja->GetIdentificador()) == ErrorZatp::OK;
    }
    /// The other one changes a box that nobody holds, saves it and goes.
    bool LaCambia(const ZCMapCaja* caja, const std::function<void(ZCMapCaja&)>& cambia)
    {
        if (!LaToma(caja))
            return false;
        ZCMapCajaAplicacion aplicacion;
        ZCMapCajaDatos datos;
        ZCMapCaja& suya = caja->GetTipo() == ZCMapCaja::cajaDatos ? static_cast<ZCMapCaja&>(datos)
                                                                  : static_cast<ZCMapCaja&>(aplicacion);
        QDataStream lee(m_leida);
        if (!suya.LoadBinary(lee))
            return false;
        suya.SetBloqueada(true);
        cambia(suya);
        suya.SetBuild(suya.GetBuild() + 1, QDateTime::currentDateTime());
        QByteArray nueva;
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        suya.SaveBinary(escribe);
        return RemotoDevCajaGuardar(Url(), m_suya, QStringLiteral("ribera"), suya.GetIdentificador(), true, nueva) ==
               ErrorZatp::OK;
    }

    // The server
    void Detiene() { Senala(m_servidor.GetProceso(), SIGSTOP); }
    void Sigue() { Senala(m_servidor.GetProceso(), SIGCONT); }
    void Mata() { Senala(m_servidor.GetProceso(), SIGKILL); }

    ZCMapCaja* aplicacion = nullptr;
    ZCMapCaja* datos = nullptr;

private:
    const QString& Url() const { return m_servidor.GetAcceso().url; }

    QTemporaryDir m_carpeta;
    ServidorLocal m_servidor;
    ZCGestorEnganchesClient m_otro;
    QString m_suya;
    QByteArray m_leida;
};
