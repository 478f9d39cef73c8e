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
    ~ZCRunTablaMemClient() override;

    /// Reads and searches: calls `f` with the table while nobody changes it. Does not wait for a write to end, which
    /// may need other records of the server: as there, each of its changes is seen at once.
    template<class F>
    auto Usa(const F& f) const
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        return f(static_cast<const ZCTablaMemoria&>(*this));
    }

    // One thread at a time writes to tables in memory. What ends in an exception leaves nothing behind in any of them,
    // nor does a refusal, but for what the trigger before it has done. Masters on the server are written in the
    // transaction, without one in one of the write's own; a refusal after that undoes it.
    bool AgregarRegistro(unsigned int trn, ZCRegistro*);
    bool ModificarRegistro(unsigned int trn, ZCRegistro*);
    bool BorrarRegistro(unsigned int trn, ZCRegistro*, bool actualizaMaestros = true);
    void DeleteAllRegistros();
    /// The thread has had a record written on a server, perhaps by a trigger of these.
    static void AnotaEnServidor();

    void LoadInfoTabla(ZCRegFileInfo&) const;
    /// With `progreso` a dialog shows it.
    bool RegenerarIndicesTabla(bool progreso, QWidget* padre);

    ZCIndiceOrdenado* GetEntradas(int k) const override;
    bool LeeAlmacenado(zdir n, ZCRegistro&) const override;
    void RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const override;
    bool CargaObjeto(ZCRegistro&, const ZCIdentificadorPrimario& campo) const override;

protected:
    zdir AlmacenaNuevo(ZCRegistro&) override;
    bool Almacena(const ZCRegistro&) override;
    bool Elimina(zdir n) override;
    std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) override;
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;
    ZCTablaRegistros* TablaDe(const ZCIdentificadorRef& tabla) const override;

private:
    class Triggers;
    class Entradas;

    template<class F>
    bool Escribe(unsigned int trn, ZCRegistro*, const F& f);
    /// Keeps the stored record, to be put back, and has those who show it hear of the change.
    void Anota(zdir n);

    ZCMainSucursalRunData* const m_sucursal;
    mutable std::recursive_mutex m_cerrojo; ///< of records and indexes; nobody asks a server while he has it
    std::vector<std::unique_ptr<Entradas>> m_entradas;
    const qint32 m_creacion;
    qint32 m_modificacion;
};
