#pragma once

#include "core/records/ZCTablaRegistros.h"

#include <memory>
#include <vector>

/// A table whose records live in memory, as long as this object. Who owns it adds the records of other tables and the
/// triggers, and lets one thread in at a time.
class ZCTablaMemoria : public ZCTablaRegistros
{
public:
    explicit ZCTablaMemoria(const ZCMapObjeto* tabla);

    /// The stored record itself; null when there is none.
    const ZCRegistro* GetRegistro(zdir n) const
    {
        return n && n <= m_registros.size() ? m_registros[n - 1].get() : nullptr;
    }
    /// Those deleted included: numbers are not used again.
    unsigned int GetNumeroRegistros() const { return unsigned(m_registros.size()); }
    void DeleteAllRegistros();
    /// Puts a stored record back as it was, with its keys, after an operation that has ended in an exception. `antes`
    /// is a copy from before it; null when there was no such record.
    void Repon(zdir n, const ZCRegistro* antes);

    ZCIndiceOrdenado* GetEntradas(int k) const override;
    bool LeeAlmacenado(zdir n, ZCRegistro&) const override;
    void RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const override;
    bool CargaObjeto(ZCRegistro&, const ZCIdentificadorPrimario& campo) const override;

protected:
    zdir AlmacenaNuevo(ZCRegistro&) override;
    bool Almacena(const ZCRegistro&) override;
    bool Elimina(zdir n) override;

private:
    std::vector<std::unique_ptr<ZCRegistro>> m_registros; ///< by number
    mutable std::vector<ZCIndiceMemoria> m_indices;
};
