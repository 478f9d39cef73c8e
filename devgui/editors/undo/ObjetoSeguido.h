#pragma once

#include "core/model/Marcas.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <QPointer>

/// An object that undo steps may take away and make anew, whatever it is called then.
class ObjetoSeguido
{
public:
    ObjetoSeguido() = default;
    explicit ObjetoSeguido(const ZCMapObjeto* objeto)
    {
        if (!objeto)
            return;
        m_matricula = ::GetMatricula(objeto);
        m_caja = objeto->GetCaja();
        m_kind = objeto->GetTipo();
    }

    /// Null while it is gone.
    ZCMapObjeto* GetObjeto() const { return GetMatriculado(m_matricula); }
    /// While it is gone, the one in which it was at first.
    ZCMapCaja* GetCaja() const
    {
        const ZCMapObjeto* objeto = GetObjeto();
        return objeto ? objeto->GetCaja() : m_caja.data();
    }
    EMITipoMapObjeto GetTipo() const { return m_kind; }
    quint32 GetMatricula() const { return m_matricula; }

private:
    QPointer<ZCMapCaja> m_caja;
    quint32 m_matricula = 0;
    EMITipoMapObjeto m_kind = moNinguno;
};
