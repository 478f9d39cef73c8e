#pragma once

#include "clientgui/runner/Vistas.h"
#include "core/kinds/EventoConnect.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "programs/zclient/ZCClientApplication.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/zclient/Persona.h"

/// For tests in the client's window: a server with the sample solution, the program, and somebody who works with it.
class BancoCliente
{
protected:
    /// The program and its server. The reason when it cannot be.
    QString Arranca()
    {
        m_aplicacion = std::make_unique<ZCClientApplication>();
        m_aplicacion->SetCurrentLocale(QLocale(QStringLiteral("es_ES")), false);
        try {
            m_ribera = std::make_unique<ClienteRibera>();
        } catch (const Aviso& aviso) {
            return aviso.texto;
        }
        return {};
    }
    /// Signs in, and opens the window.
    QString Entra()
    {
        QString motivo;
        m_cliente = m_ribera->Entra(&motivo);
        return m_cliente ? AbreVentana() : motivo;
    }
    QString AbreVentana()
    {
        m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
        m_ventana->resize(1280, 800);
        m_yo.PonVentana(m_ventana.get());
        m_ventana->show();
        return QTest::qWaitForWindowActive(m_ventana.get(), Persona::mucho) ? QString() : QStringLiteral("no window");
    }
    QString ArrancaYEntra()
    {
        const QString motivo = Arranca();
        return motivo.isEmpty() ? Entra() : motivo;
    }
    void Sale()
    {
        m_ventana.reset();
        m_cliente.reset();
    }
    void Termina()
    {
        m_mira.stop();
        Sale();
        m_ribera.reset();
    }
    /// What a failure has left open goes without a question.
    void CierraVistas()
    {
        QTimer descarta;
        QObject::connect(&descarta, &QTimer::timeout, [] {
            auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            if (pregunta && pregunta->button(QMessageBox::No))
                pregunta->button(QMessageBox::No)->click();
        });
        descarta.start(50);
        for (int i = m_ventana ? m_ventana->GetNumeroViews() : 0; i > 1; --i)
            m_ventana->closeView();
    }
    /// Whether the invoice makes each line safe, as the solution has it, or all of them with "Aceptar".
    void PonGuardaLineas(bool guarda) const
    {
        ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
        caja->SetBloqueada(true); // to be changed
        const ZCMapObjeto* factura = caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("FACTURA"));
        static ZCIdentificadorPrimario manejador;
        for (ZCMapObjeto* conexion : GetObjetosPorID(factura, moEventoConnect)) {
            if (GetSignalEventoConnect(conexion) != sgEdicionAceptada)
                continue;
            if (manejador.IsEmpty())
                manejador = GetIDSlotEventoConnect(conexion);
            SetIDSlotEventoConnect(conexion, guarda ? manejador : ZCIdentificadorPrimario());
        }
    }
    /// From now on each message is kept and closed, and the password given whenever it is asked.
    void Atiende()
    {
        QObject::connect(&m_mira, &QTimer::timeout, [this] {
            const QString mensaje = Persona::CierraMensaje();
            if (!mensaje.isEmpty()) {
                m_mensajes << mensaje;
            } else if (auto* entrada = Persona::EnDialogo<ZCDlgServerConnect>()) {
                QLineEdit* password = entrada->findChildren<QLineEdit*>().last();
                if (!password->isEnabled())
                    return;
                const QString suya = m_ribera->GetAcceso().password; // the server may go while it is typed
                m_yo.Escribe(password, suya);
                m_yo.Tecla(Qt::Key_Return);
                ++m_entradas;
            }
        });
        m_mira.start(100);
    }
    /// Of the view in front.
    QString Titulo() const { return m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->m_szTitulo : QString(); }

    Persona m_yo;
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    QStringList m_mensajes;
    int m_entradas = 0; ///< how often the password has been given
    QTimer m_mira;
};
