#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCObjeto.h"

#include <QHash>
#include <QList>
#include <QPair>

class ZCMapObjeto;

/// What validation found in one object, with a node for each sub-object that has errors. It owns those nodes.
class ZCMapErrorInfo : public ZCObjeto
{
    Q_OBJECT
public:
    enum EPropiedad { origen = -1, destino = -2 }; ///< besides the property indexes

    ZCMapErrorInfo(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id, ZCMapErrorInfo* padre);
    ~ZCMapErrorInfo() override;

    void AddErrorPropiedad(int propiedad, const QString& mensaje);
    ZCMapErrorInfo* AddSubObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id);
    void DelSubObjeto(ZCMapErrorInfo*);
    bool TieneErrores() const;

    EMITipoMapObjeto GetTipo() const { return m_kind; }
    const ZCIdentificadorPrimario& GetIdentificador() const { return m_id; }
    ZCMapErrorInfo* GetPadre() const { return m_padre; }
    const QList<QPair<int, QString>>& GetErroresPropiedades() const { return m_errores; }
    const QList<ZCMapErrorInfo*>& GetSubObjetos() const { return m_subobjetos; }

    /// What has been asked of the whole solution about an object. Each line would ask it again, so that all nodes of a
    /// check share the answers.
    QHash<const ZCMapObjeto*, bool>& GetPreguntado() { return m_padre ? m_padre->GetPreguntado() : m_preguntado; }

private:
    EMITipoMapObjeto m_kind;
    ZCIdentificadorPrimario m_id;
    ZCMapErrorInfo* m_padre;
    QList<QPair<int, QString>> m_errores;
    QList<ZCMapErrorInfo*> m_subobjetos;
    QHash<const ZCMapObjeto*, bool> m_preguntado;
};
