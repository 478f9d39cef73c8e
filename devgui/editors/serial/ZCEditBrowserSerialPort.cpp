#include "devgui/editors/serial/ZCEditBrowserSerialPort.h"

#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/connectors/ZCRunDispositivoSerie.h"
#include "devgui/editors/serial/ZCDlgConfigSerialPort.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCEditBrowserSerialPort::ZCEditBrowserSerialPort(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_moverabajo));
}

void ZCEditBrowserSerialPort::Init(const ZCMapObjeto* dispositivo, const QString& configuracion)
{
    m_objeto = dispositivo;
    m_configuracion = configuracion;
    ZCRunDispositivoSerie muestra;
    muestra.setStringConfig(configuracion);
    setText(configuracion.isEmpty() ? QString() : muestra.getDescripcion());
}

void ZCEditBrowserSerialPort::onPressBrowser()
{
    if (!m_objeto)
        return;
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(m_objeto);
    dispositivo->setStringConfig(m_configuracion);
    const QPointer<ZCEditBrowserSerialPort> yo(this);
    const QPointer<ZCDlgConfigSerialPort> dialogo(new ZCDlgConfigSerialPort(m_plataforma, m_objeto, window()));
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (yo && aceptado) {
        m_configuracion = dispositivo->getStringConfig();
        PonTextoElegido(dispositivo->getDescripcion());
    }
    delete dialogo;
}

#include "moc_ZCEditBrowserSerialPort.cpp"
