/*
 * Supplies what scripts, formulas and records ask of the server: new record and calculator
 * objects, searches in an index, baskets and variables. Each object made here gets this same
 * source, so its own reads go the same way. Reading from the database goes through Lee, which a
 * subclass defines, and a lambda carries the result out. Tables and indexes are looked up in the
 * loaded boxes first, and an unknown one gives null or false.
 */
#include "server/ZCDatosServidor.h"

#include "core/kinds/Indice.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerCalculador.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"
#include "server/ZCZintraRootServerObjectForScript.h"

ZUser ZCDatosServidor::GetUsuario() const
{
    ZUser usuario;
    if (m_sesion)
        m_servidor.usuarios.Busca(m_sesion->usuario, usuario);
    return usuario;
}

// Null when the boxes have no such table, or when the server keeps no stored table for it.
ZCFichaEnlaces* ZCDatosServidor::NuevaFicha(const ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && m_servidor.instancias.GetTabla(tabla) ? new ZCServerFicha(*this, tabla) : nullptr;
}

ZCCalculador* ZCDatosServidor::NuevoCalculador(const ZCMapObjeto* principal)
{
    return new ZCServerCalculador(*this, principal);
}

ZCZintraRootObjectForScript* ZCDatosServidor::RaizDeScript(ZCProcesador* procesador)
{
    return new ZCZintraRootServerObjectForScript(procesador);
}

// True says that the index could be searched, not that anything was found. False is left for a
// complex index that m_servidor.complejos does not know.
bool ZCDatosServidor::Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir& lista)
{
    const ClaveBuscada buscada(indice, valores);
    if (buscada.nadie)
        return true;
    const auto busca = [&](const ZCBuscadorIndice& buscador) {
        if (buscada.palabras || buscada.trozos)
            buscador.BusTdPalabras(buscada.texto, true, lista);
        else if (!buscada.hasta.isEmpty())
            buscador.BusTdLimites(buscada.clave, buscada.hasta, lista);
        else
            buscador.BusTdParte(buscada.clave, lista);
    };
    if (indice->GetTipo() != moIndiceComplejo) {
        Lee([&](ZCAccesoDatos& acceso) {
            busca(acceso.Tabla(indice->GetObjetoPadre()).Indice(indice->GetIdentificador()));
        });
        return true;
    }
    const ZCIndicesComplejos::Indice* complejo = m_servidor.complejos.Busca(indice);
    if (!complejo)
        return false;
    // Comes before Lee, so that the entries read inside it already include the pending changes.
    PonComplejosAlDia();
    Lee([&](ZCAccesoDatos& acceso) {
        const ZCServerIndice entradas(acceso, complejo->guardado);
        busca(ZCBuscadorIndice(complejo->diseno, &entradas));
    });
    return true;
}

// Without a session there is no login to hold the basket, so f is not called.
bool ZCDatosServidor::UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>& f)
{
    if (!m_sesion || !GetEstibador()->GetObjeto(moCesta, cesta))
        return false;
    m_sesion->Raiz()->cestas.Usa(cesta, f);
    return true;
}

bool ZCDatosServidor::PuedeSalir(const QString& ruta) const { return m_servidor.PuedeSalir(ruta); }

bool ZCDatosServidor::LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor)
{
    bool hay = false;
    Lee([&](ZCAccesoDatos& acceso) { hay = acceso.GetVariable(variable, indice, valor); });
    return hay;
}
