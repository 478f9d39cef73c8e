#include "clientgui/session/records/ZCRunTablaMemClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/records/ZCFicha.h"
#include "core/records/ZCRegFileInfo.h"

#include <QCoreApplication>
#include <QDateTime>

namespace {

// One lock for all tables: a detail writes its master, and a changed code of the master its details.
std::recursive_mutex cerrojoEscrituras;

qint32 SegundosAhora() { return qint32(QDateTime::currentSecsSinceEpoch()); }

} // namespace

ZCRunTablaMemClient::ZCRunTablaMemClient(ZCMainSucursalRunData* sucursal, const ZCMapObjeto* tabla)
    : ZCTablaMemoria(tabla), m_sucursal(sucursal), m_creacion(SegundosAhora()), m_modificacion(m_creacion)
{
}

// Writing

template<class F>
bool ZCRunTablaMemClient::Escribe(const F& f)
{
    const std::lock_guard<std::recursive_mutex> escrituras(cerrojoEscrituras);
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    return f();
}

bool ZCRunTablaMemClient::AgregarRegistro(unsigned int trn, ZCRegistro* registro)
{
    return Escribe([&] { return ZCTablaMemoria::AgregarRegistro(trn, registro); });
}

bool ZCRunTablaMemClient::ModificarRegistro(unsigned int trn, ZCRegistro* registro)
{
    return Escribe([&] { return ZCTablaMemoria::ModificarRegistro(trn, registro); });
}

bool ZCRunTablaMemClient::BorrarRegistro(unsigned int trn, ZCRegistro* registro, bool actualizaMaestros)
{
    return Escribe([&] { return ZCTablaMemoria::BorrarRegistro(trn, registro, actualizaMaestros); });
}

void ZCRunTablaMemClient::DeleteAllRegistros()
{
    const std::lock_guard<std::recursive_mutex> escrituras(cerrojoEscrituras);
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    ZCTablaMemoria::DeleteAllRegistros();
    m_modificacion = SegundosAhora();
}

bool ZCRunTablaMemClient::Elimina(zdir n)
{
    m_modificacion = SegundosAhora();
    return ZCTablaMemoria::Elimina(n);
}

std::unique_ptr<ZCTablaRegistros::Disparador> ZCRunTablaMemClient::CreaDisparador(unsigned int) { return nullptr; }
std::unique_ptr<ZCFicha> ZCRunTablaMemClient::CreaFicha(const ZCIdentificadorRef&) { return nullptr; }

// The whole table

void ZCRunTablaMemClient::LoadInfoTabla(ZCRegFileInfo& info) const
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    info = ZCRegFileInfo();
    ZCRegFileInfo::CalculaFilename(0, QString::fromLatin1(GetTabla()->GetIdentificador().GetID()), info.m_fichero);
    info.m_estado = 1;
    info.m_numero = qint32(GetNumeroRegistros());
    info.m_siguiente = info.m_numero + 1;
    info.m_creacion = m_creacion;
    info.m_modificacion = m_modificacion;
}

bool ZCRunTablaMemClient::RegenerarIndicesTabla(bool progreso, QWidget* padre)
{
    const auto traduce = [](const char* texto) { return QCoreApplication::translate("ZCRunTablaMemClient", texto); };
    const std::lock_guard<std::recursive_mutex> escrituras(cerrojoEscrituras);
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    std::unique_ptr<ZCProgressModalDialog> dialogo;
    if (progreso) {
        const QString tabla =
            traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Tabla %1")).arg(GetTabla()->GetNombre());
        constexpr int ancho = 64;
        dialogo = std::make_unique<ZCProgressModalDialog>(tabla + QString(ancho, QLatin1Char(' ')),
                                                          traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Cancelar")),
                                                          int(GetNumeroRegistros()), padre);
        dialogo->setWindowTitle(traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Regeneración de índices")));
        dialogo->m_prefijo = tabla;
        dialogo->presentar();
    }
    // Half an index would hide records: whoever cancels is rid of the dialog, and the work is done.
    RegeneraIndices([&](zdir n) {
        if (dialogo) {
            dialogo->setValue(int(n));
            if (dialogo->wasCanceled())
                dialogo.reset();
        }
        return true;
    });
    return true;
}
