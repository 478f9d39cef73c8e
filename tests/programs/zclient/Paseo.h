#pragma once

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Action.h"
#include "core/model/ZCMapCaja.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QTimer>
#include <QtTest>

#include <functional>

/// Somebody who opens one thing after the other in the client's window and looks at it. With FOTOS, a folder, there are
/// pictures.
class Paseo : public QObject
{
public:
    /// Is told of each window that is seen: what was opened, and the window.
    std::function<void(const QString&, QWidget*)> m_mira;

    explicit Paseo(ClienteRun* cliente) : m_ventana(cliente)
    {
        m_ventana.resize(1280, 800);
        m_ventana.show();
        // What asks something has been seen, and gets no answer.
        connect(&m_reloj, &QTimer::timeout, this, [this] {
            if (QWidget* modal = QApplication::activeModalWidget(); modal && modal->isVisible()) {
                m_reloj.stop();
                Mira(m_donde + QStringLiteral("_dialogo"), modal);
                if (auto* dialogo = qobject_cast<QDialog*>(modal))
                    dialogo->reject();
                else
                    modal->close();
                m_reloj.start();
            }
        });
        m_reloj.start(100);
    }

    ZCClientWindow& GetVentana() { return m_ventana; }

    /// Runs an action, looks at what it opens, and closes that.
    void Abre(const ZCMapObjeto* accion)
    {
        m_donde = accion->GetIdentificador().GetTexto().toLower();
        const int antes = m_ventana.GetNumeroViews();
        m_ventana.RunAction(accion);
        QCoreApplication::processEvents();
        if (m_ventana.GetNumeroViews() == antes)
            return;
        Mira(m_donde, &m_ventana);
        m_ventana.closeView(m_ventana.GetCurrentView());
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }

    void Mira(const QString& que, QWidget* ventana)
    {
        const QString fotos = qEnvironmentVariable("FOTOS");
        if (!fotos.isEmpty()) {
            QTest::qWait(700); // what comes from the server
            ventana->grab().save(fotos + QLatin1Char('/') + que + QStringLiteral(".png"));
        }
        if (m_mira)
            m_mira(que, ventana);
    }

private:
    ZCClientWindow m_ventana;
    QTimer m_reloj;
    QString m_donde;
};
