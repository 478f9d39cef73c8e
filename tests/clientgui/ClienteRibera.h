#pragma once

#include "clientgui/session/ClienteRun.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Plazos.h"
#include "tests/core/values/PuertoReservado.h"
#include "tests/core/values/Senala.h"

#include <QFile>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTextStream>

/// For tests: a server of their own with the sample solution, and a client that works with it. Throws an Aviso when
/// that cannot be.
class ClienteRibera
{
public:
    /// Options of the server, which count from the first client on: {"--fail", "R0d=20"} refuses the next new record.
    /// `prepara` changes the boxes before they are installed.
    explicit ClienteRibera(const QStringList& opciones = {}, void (*prepara)(const Solucion&) = nullptr)
    {
        const bool hecha = CopiaHecha();
        Arranca({});
        if (!hecha || prepara) {
            QString dicho;
            QTextStream salida(&dicho);
            Instala(m_servidor->GetAcceso(), salida, [prepara](const Solucion& solucion) {
                if (prepara)
                    prepara(solucion);
                return QList<ZCMapCaja*>();
            });
        }
        if (!opciones.isEmpty())
            Reinicia(opciones);
        Peticiones();
    }

    /// For `prepara`: orders live in the client's memory, by the rules of all tables alone.
    static void PedidosEnMemoria(const Solucion& solucion)
    {
        ZCMapObjeto* pedidos = solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("PEDIDOS"));
        pedidos->DeleteObjeto(pedidos->GetObjetoEn(moTrigger, 0));
        for (ZCMapObjeto* tabla :
             {pedidos, solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS_PEDIDO"))})
            SetResidenciaTabla(tabla, rtMemoria);
    }

    const Acceso& GetAcceso() const { return m_servidor->GetAcceso(); }
    qint64 GetProceso() const { return m_servidor->GetProceso(); }
    /// Where the server keeps its data and its settings.
    QString GetCarpetaServidor() const { return m_carpeta.filePath(QStringLiteral("muestra/servidor")); }

    /// One at a time. Null after a failure, which is told in `motivo`.
    std::unique_ptr<ClienteRun> Entra(QString* motivo = nullptr) const
    {
        const Acceso& acceso = GetAcceso();
        return ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, {}, motivo);
    }

    /// The request lines since the last question, without session: "R08 CLIENTES 1f".
    QStringList Peticiones()
    {
        static const QRegularExpression linea(QStringLiteral("Z([RDAFS][0-9a-f]{2}) [^ \\n]*([^\\n]{0,500})\\n"));
        QFile registro(m_registro);
        QStringList lineas;
        if (!registro.open(QIODevice::ReadOnly) || !registro.seek(m_leido))
            return lineas;
        const QByteArray bytes = registro.readAll();
        m_leido += bytes.size();
        for (auto i = linea.globalMatch(QString::fromLatin1(bytes.constData(), bytes.size())); i.hasNext();) {
            const QRegularExpressionMatch m = i.next();
            lineas << m.captured(1) + m.captured(2);
        }
        return lineas;
    }

    /// Without a chance to do anything more.
    void Mata() { Senala(GetProceso(), SIGKILL); }
    void Detiene() { ::Detiene(GetProceso()); }
    void Sigue() { Senala(GetProceso(), SIGCONT); }
    /// The same server at the same address, also after `Mata`. It knows no session any more.
    void Reinicia(const QStringList& opciones = {})
    {
        m_servidor.reset();
        Arranca(opciones);
    }

private:
    /// What a run of all tests has installed beforehand, so that each need not do it again.
    bool CopiaHecha() const
    {
        const QString hecha = qEnvironmentVariable("ZCL_MUESTRA");
        return QFile::exists(hecha + QStringLiteral("/clave")) &&
               !QProcess::execute(QStringLiteral("cp"),
                                  {QStringLiteral("-a"), hecha, m_carpeta.filePath(QStringLiteral("muestra"))});
    }
    void Arranca(const QStringList& opciones)
    {
        m_servidor =
            std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("muestra")), QString::number(m_puerto),
                                            QStringList{QStringLiteral("--log-requests"), m_registro} + opciones);
    }

    QTemporaryDir m_carpeta;
    const QString m_registro = m_carpeta.filePath(QStringLiteral("peticiones"));
    const PuertoReservado m_puerto;
    qint64 m_leido = 0;
    std::unique_ptr<ServidorLocal> m_servidor;
};
