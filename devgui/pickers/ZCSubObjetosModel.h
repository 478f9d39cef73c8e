#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"

class ZCMapObjeto;

/// Which objects a picker offers. Each mask that is not 0 is a condition: a field is of one of the kinds in `camposOn`
/// and of none in `camposOff`, an object has all styles of `estilosOn` and none of `estilosOff`.
struct FiltroObjetos
{
    enum : unsigned int {
        Objeto = 0x1,
        Alfabetico = 0x2,
        Numerico = 0x4,
        Fecha = 0x8,
        Hora = 0x10,
        Tiempo = 0x20,
        Formula = 0x40,
        Maestro = 0x100,
        Indirecto = 0x200,
        MaestroExtension = 0x400,
        Dibujo = 0x1000,
        Texto = 0x2000,
        TextoEnriquecido = 0x4000
    };

    unsigned int camposOn = 0;
    unsigned int camposOff = 0;
    unsigned int estilosOn = 0;
    unsigned int estilosOff = 0;

    bool Admite(const ZCMapObjeto*) const;
};

/// The sub-objects of one kind that an object has, below a node for the object or as a plain list.
class ZCSubObjetosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum EColumnas { IdentificadorYNombre = 0, SoloIdentificador, SoloNombre };

    /// Names are in the order of names.
    ZCSubObjetosModel(int columnas, QObject* padre);
    /// Names alone, below this title.
    ZCSubObjetosModel(const QString& titulo, QObject* padre);

    /// The index of the object's own node; invalid without one.
    QModelIndex setMapObjetoPadre(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo, unsigned int camposOn,
                                  unsigned int camposOff, unsigned int estilosOn, unsigned int estilosOff,
                                  bool conNodoPadre);

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    /// The parent's node is the object itself. Null for an invalid index.
    ZCMapObjeto* getSubObjeto(const QModelIndex&) const;
    ZCIdentificadorPrimario getIdSubObjeto(const QModelIndex&) const;

    // Whether a field is of one of the kinds, an object has all the styles, or one of them.
    static bool CumpleFiltrosON(const ZCMapObjeto*, unsigned int campos);
    static bool CumpleFiltrosOFF(const ZCMapObjeto* o, unsigned int campos) { return CumpleFiltrosON(o, campos); }
    static bool CumpleEstilosON(const ZCMapObjeto*, unsigned int estilos);
    static bool CumpleEstilosOFF(const ZCMapObjeto*, unsigned int estilos);

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoPadre = 0, NodoSubObjeto };

    int m_columnas;
    const ZCMapObjeto* m_objeto = nullptr;
    EMITipoMapObjeto m_tipo = moNinguno;
    FiltroObjetos m_filtro;
    bool m_conNodoPadre = true;
};
