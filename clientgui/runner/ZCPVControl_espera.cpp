#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/RetiraVista.h"

#include <QApplication>
#include <QTimer>

#include <algorithm>
#include <optional>

// Clocks, colleagues and refreshes wait for people.

/// A menu has been opened for what was there then. One that shows the view itself is no such thing.
static bool HayMenuAbierto(const QWidget& vista)
{
    const QWidget* abierto = QApplication::activePopupWidget();
    return abierto && !abierto->isAncestorOf(&vista);
}

bool ZCPVControl::LoTieneUnManejador() const
{
    return m_enManejador && !(m_turnoDelManejador && m_turnoDelManejador == TurnoDeReloj::Este());
}

bool ZCPVControl::SeTrabaja() const
{
    const ZCPVControl* todo = this;
    while (todo->m_padre && todo->m_padre->EsTipoLista() && dynamic_cast<VistaContenedora*>(todo->m_padre.data()))
        todo = todo->m_padre;
    if (HayMenuAbierto(*this))
        return true;
    // Who has opened a dialog waits for what people do there.
    for (const ZCPVControl* vista = todo; vista->m_padre; vista = vista->m_padre) {
        if (vista->m_padre->window() != vista->window() && !vista->window()->graphicsProxyWidget())
            break;
        if (vista->m_padre->LoTieneUnManejador())
            return true;
    }
    return todo->SeTrabajaDentro();
}

bool ZCPVControl::SeTrabajaDentro() const
{
    const QList<const ZCPVControl*> vistas = findChildren<const ZCPVControl*>() << this;
    return std::any_of(vistas.cbegin(), vistas.cend(),
                       [](const ZCPVControl* vista) { return vista->LoTieneUnManejador() || vista->SeEscribe(); });
}

void ZCPVControl::CuandoNadieTrabaje(const QByteArray& nombre, const std::function<void()>& haz, bool sinPrisa)
{
    constexpr int ms = 500;
    m_espera.erase(std::remove_if(m_espera.begin(), m_espera.end(),
                                  [&](const auto& otra) { return !nombre.isEmpty() && otra.first == nombre; }),
                   m_espera.end());
    m_espera.emplace_back(nombre, haz);
    if (!m_mira) {
        m_mira = new QTimer(this);
        m_mira->setInterval(ms);
        connect(m_mira, &QTimer::timeout, this, [this] {
            const LecturasRechazadas::Refresco refresco;
            HazLoQueEspera();
        });
    }
    if (!sinPrisa)
        HazLoQueEspera();
    else if (!m_mira->isActive())
        m_mira->start();
}

void ZCPVControl::HazLoQueEspera()
{
    std::optional<TurnoDeReloj> turno; // handlers of what changes have not been ordered, either
    if (!TurnoDeReloj::Este())
        turno.emplace();
    // What has to wait again does so until the next look. Whoever waits for the server is not held up by it.
    const auto puede = [this] { return EstaEnReposo(this) && !SeTrabaja() && !ZCEsperaServidor::EstaEsperando(); };
    for (size_t n = m_espera.size(); n && !m_haciendo && !m_espera.empty() && puede(); --n) {
        const auto haz = std::move(m_espera.front().second);
        m_espera.erase(m_espera.begin());
        m_haciendo = true;
        haz();
        m_haciendo = false;
    }
    if (m_espera.empty())
        m_mira->stop();
    else if (!m_mira->isActive())
        m_mira->start();
}

bool ZCPVControl::OlvidaLoQueEspera()
{
    // What is being done now goes before all that waits.
    if (!m_haciendo)
        m_espera.clear();
    return !m_haciendo;
}
