/*
 * Keeps the records of a table in a vector, record n in slot n - 1, each as a copy of its own.
 * Deleting empties the slot but keeps it, so the other numbers do not move. Storing and deleting
 * leave the indexes alone, as ZCTablaRegistros changes the keys around these calls; Repon does
 * both itself.
 */
#include "core/records/ZCTablaMemoria.h"

ZCTablaMemoria::ZCTablaMemoria(const ZCMapObjeto* tabla)
    : ZCTablaRegistros(tabla), m_indices(size_t(GetDiseno()->NumeroIndices()))
{
}

// Drops the slots too, so the next record gets number 1 again.
void ZCTablaMemoria::DeleteAllRegistros()
{
    m_registros.clear();
    for (ZCIndiceMemoria& indice : m_indices)
        indice.Vacia();
}

void ZCTablaMemoria::Repon(zdir n, const ZCRegistro* antes)
{
    const ZCRegistro* ahora = GetRegistro(n);
    if (!n || n > m_registros.size() || (!ahora && !antes))
        return;
    // The keys go first: `ahora` points into the slot, and the next line destroys that record.
    CambiaClaves(ahora, antes);
    m_registros[n - 1] = antes ? std::make_unique<ZCRegistro>(*antes) : nullptr;
}

ZCIndiceOrdenado* ZCTablaMemoria::GetEntradas(int k) const
{
    return k >= 0 && size_t(k) < m_indices.size() ? &m_indices[size_t(k)] : nullptr;
}

bool ZCTablaMemoria::LeeAlmacenado(zdir n, ZCRegistro& registro) const
{
    const ZCRegistro* almacenado = GetRegistro(n);
    if (almacenado)
        registro = *almacenado;
    return almacenado;
}

void ZCTablaMemoria::RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const
{
    for (const auto& registro : m_registros)
        if (registro)
            f(registro->GetDir(), registro->GetBuffer());
}

bool ZCTablaMemoria::CargaObjeto(ZCRegistro& registro, const ZCIdentificadorPrimario& campo) const
{
    const ZCRegistro* almacenado = GetRegistro(registro.GetDir());
    if (!almacenado)
        return false;
    // The value is opened even when the stored record has none loaded. The caller then holds an
    // empty one.
    ZCCampoObjeto* valor = registro.AbreCampoObjeto(campo);
    if (const ZCCampoObjeto* guardado = almacenado->GetCampoObjeto(campo))
        *valor = *guardado;
    return true;
}

zdir ZCTablaMemoria::AlmacenaNuevo(ZCRegistro& registro)
{
    auto copia = std::make_unique<ZCRegistro>(registro);
    // With 3 slots, used or emptied, the new record gets number 4. The caller's own record is not
    // changed here.
    copia->SetDir(zdir(m_registros.size() + 1));
    copia->SetError(0);
    copia->IgualaBuffers();
    copia->SetUnmodifiedAllCampoObjetos();
    m_registros.push_back(std::move(copia));
    return zdir(m_registros.size());
}

bool ZCTablaMemoria::Almacena(const ZCRegistro& registro)
{
    if (!GetRegistro(registro.GetDir()))
        return false;
    auto copia = std::make_unique<ZCRegistro>(registro);
    // Contents that the caller never asked for stay.
    for (auto i = GetRegistro(registro.GetDir())->GetIteratorCamposObjeto(); i.hasNext();) {
        i.next();
        if (!copia->GetCampoObjeto(i.key()))
            *copia->NewCampoObjeto(i.key()) = *i.value();
    }
    // What is stored has no error and no pending changes, whatever the caller's record carries.
    copia->SetError(0);
    copia->IgualaBuffers();
    copia->SetUnmodifiedAllCampoObjetos();
    m_registros[registro.GetDir() - 1] = std::move(copia);
    return true;
}

bool ZCTablaMemoria::Elimina(zdir n)
{
    if (!GetRegistro(n))
        return false;
    m_registros[n - 1].reset();
    return true;
}
