/*
 * Remembers an object as a path of kinds and identifiers, outermost ancestor first, so that it can
 * be found again after parts of it went and came back. AntesDeRestaurar has to run before the
 * restore and TrasRestaurar after it.
 */
#include "devgui/editors/undo/ObjetoSeguido.h"

ObjetoSeguido::ObjetoSeguido(ZCMapObjeto* objeto) : m_caja(objeto ? objeto->GetCaja() : nullptr)
{
    for (; objeto; objeto = objeto->GetObjetoPadre())
        m_pasos.prepend({objeto, objeto->GetTipo(), objeto->GetIdentificador()});
}

void ObjetoSeguido::OnRenombrado(const ZCMapObjeto* objeto)
{
    for (Paso& paso : m_pasos)
        if (paso.objeto == objeto)
            paso.id = objeto->GetIdentificador();
}

void ObjetoSeguido::AntesDeRestaurar()
{
    // A name that is taken while its own object is gone belongs to another object; TrasRestaurar
    // stops at that index, so as not to adopt it.
    m_ocupado = -1;
    const ZCContenedorMapObjetos* contenedor = m_caja;
    for (int i = 0; i < m_pasos.size() && contenedor; ++i) {
        const Paso& paso = m_pasos.at(i);
        if (!paso.objeto && contenedor->GetObjeto(paso.kind, paso.id))
            m_ocupado = i;
        contenedor = paso.objeto;
    }
}

void ObjetoSeguido::TrasRestaurar()
{
    const ZCContenedorMapObjetos* contenedor = m_caja;
    for (int i = 0; i < m_pasos.size() && contenedor && i != m_ocupado; ++i) {
        Paso& paso = m_pasos[i];
        if (!paso.objeto)
            paso.objeto = contenedor->GetObjeto(paso.kind, paso.id);
        contenedor = paso.objeto;
    }
}
