#pragma once

#include "core/records/ZCTablaMemoria.h"

#include <mutex>

class QWidget;
class ZCMainSucursalRunData;
class ZCRegFileInfo;

/// A table of a data session whose records live in this program, as long as the session. It keeps the rules of one on
/// the server: triggers, codes, unique keys, updates of masters. Any thread.
class ZCRunTablaMemClient : protected ZCTablaMemoria
{
public:
    ZCRunTablaMemClient(ZCMainSucursalRunData*, const ZCMapObjeto* tabla);

    /// Reads and searches: calls `f` with the table while no other thread is in it.
    template<class F>
    auto Usa(const F& f) const
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        return f(static_cast<const ZCTablaMemoria&>(*this));
    }

    // One thread at a time writes to tables in memory. What ends in an exception leaves nothing behind in any of them,
    // nor does a refusal, but for what the trigger before it has done.
    bool AgregarRegistro(unsigned int trn, ZCRegistro*);
    bool ModificarRegistro(unsigned int trn, ZCRegistro*);
    bool BorrarRegistro(unsigned int trn, ZCRegistro*, bool actualizaMaestros = true);
    void DeleteAllRegistros();

    void LoadInfoTabla(ZCRegFileInfo&) const;
    /// With `progreso` a dialog shows it.
    bool RegenerarIndicesTabla(bool progreso, QWidget* padre);

protected:
    zdir AlmacenaNuevo(ZCRegistro&) override;
    bool Almacena(const ZCRegistro&) override;
    bool Elimina(zdir n) override;
    std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) override;
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;

private:
    class Triggers;

    template<class F>
    bool Escribe(ZCRegistro*, const F& f);
    /// Keeps the stored record, to be put back.
    void Anota(zdir n);

    ZCMainSucursalRunData* const m_sucursal;
    mutable std::recursive_mutex m_cerrojo;
    const qint32 m_creacion;
    qint32 m_modificacion;
};
