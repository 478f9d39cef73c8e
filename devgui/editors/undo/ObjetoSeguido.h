#pragma once

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QVector>

/// An object that undo steps may take away and make anew. It is found again where it lay, under the name that it had
/// last; another one that has got its name meanwhile is never taken for it.
class ObjetoSeguido
{
public:
    ObjetoSeguido() = default;
    explicit ObjetoSeguido(ZCMapObjeto*);

    /// Null while it is gone.
    ZCMapObjeto* GetObjeto() const { return m_pasos.isEmpty() ? nullptr : m_pasos.last().objeto.data(); }
    ZCMapCaja* GetCaja() const { return m_caja; }
    EMITipoMapObjeto GetTipo() const { return m_pasos.isEmpty() ? moNinguno : m_pasos.last().kind; }

    // Told of each rename, and around each step that is undone or redone
    void OnRenombrado(const ZCMapObjeto*);
    void AntesDeRestaurar();
    void TrasRestaurar();

private:
    struct Paso
    {
        QPointer<ZCMapObjeto> objeto;
        EMITipoMapObjeto kind;
        ZCIdentificadorPrimario id;
    };

    QPointer<ZCMapCaja> m_caja;
    QVector<Paso> m_pasos; ///< from the main object down
    int m_ocupado = -1;    ///< the first that is gone, when another one has its name
};
