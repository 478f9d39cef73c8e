#pragma once

#include "core/model/ZCMapObjeto.h"

/// An object that works on the records of one table: a form, a grid, a process. Kinds with the style
/// EsObjetoAsociadoTabla are made of this class.
class ZCMapObjDeTabla : public ZCMapObjeto
{
    Q_OBJECT
public:
    using ZCMapObjeto::ZCMapObjeto;
    ZCMapObjDeTabla(const ZCMapObjDeTabla&);
    using ZCMapObjeto::operator=;
    ZCMapObjeto& operator=(const ZCMapObjeto&) override;
    ZCMapObjDeTabla& operator=(const ZCMapObjDeTabla&);
    void SetIgualA_Especial(const ZCMapObjeto&) override;

    const ZCIdentificadorRef& GetIdTabla() const { return m_tabla; }
    void SetIdTabla(const ZCIdentificadorRef&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;
    void GetObjetosByContent(const QString& texto, ZCFoundMapObjetos&, Qt::CaseSensitivity) const override;
    using ZCMapObjeto::OnChangeIDMapObjeto;
    bool OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef& viejo,
                             const ZCIdentificadorRef& nuevo) override;
    bool OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo) override;
    using ZCMapObjeto::GetObjetosQueUsas;
    void GetObjetosQueUsas(QList<ZCIdentificadorTotal>&) const override;
    void GetObjetosQueUsas(QList<ZCIdentificadorTotalConUsos>&) const override;

private:
    ZCIdentificadorRef m_tabla;
};

/// The table of an object, or of the main object above a sub-object; empty and null when it has none.
ZCIdentificadorRef GetIdTablaAsociada(const ZCMapObjeto*);
ZCMapObjeto* GetTablaAsociada(const ZCMapObjeto*);

// Origin and destination of the kinds that work on their own table.
EMIOrigenDeDatos GetOrigenFicha(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetOrigenLista(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoFicha(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoLista(ZCMapObjeto*, ZCIdentificadorRef&);
