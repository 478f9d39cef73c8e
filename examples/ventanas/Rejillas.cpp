/*
 * Shows each grid object of the application as a table with invented rows. FilasDeMuestra replaces
 * the row count, the cell texts and the column titles of the grid model, and leaves everything
 * else to its base class. TablaDeRejilla joins that model to a view, and VentanasRejillas adds one
 * entry per grid, whose table is built only when the entry is called.
 */
#include "examples/ventanas/Muestra.h"
#include "examples/ventanas/Rejilla.h"
#include "examples/ventanas/Ventanas.h"

#include "core/kinds/Columna.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "devgui/widgets/ZCMapRejillaModel.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Solucion.h"

namespace {
class FilasDeMuestra : public ZCMapRejillaModel
{
public:
    using ZCMapRejillaModel::ZCMapRejillaModel;

    // Twelve rows under the root and none under a cell, as Qt expects of a flat table.
    int rowCount(const QModelIndex& padre = QModelIndex()) const override { return padre.isValid() ? 0 : 12; }

    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override
    {
        if (rol != Qt::DisplayRole)
            return ZCMapRejillaModel::data(indice, rol);
        // The row serves as the sample number. Texts repeat every five rows, so rows 0, 5 and 10
        // agree, while dates keep advancing by 17 days.
        return TextoDeMuestra(GetContenidoCuerpoColumna(GetColumna(indice.column())), GetTablaAsociada(m_mapaRejilla),
                              indice.row());
    }

    QVariant headerData(int seccion, Qt::Orientation orientacion, int rol = Qt::DisplayRole) const override
    {
        // Row headers have no column, so they go to the base class, as do the other roles.
        const ZCMapObjeto* columna = orientacion == Qt::Horizontal ? GetColumna(seccion) : nullptr;
        if (rol == Qt::DisplayRole && columna) {
            const ZCFormula& titulo = GetContenidoCabeceraColumna(columna);
            return titulo.isEmpty() ? columna->GetNombre() : TextoDeMuestra(titulo, GetTablaAsociada(m_mapaRejilla));
        }
        return ZCMapRejillaModel::headerData(seccion, orientacion, rol);
    }
};
} // namespace

QWidget* TablaDeRejilla(const ZCMapObjeto* rejilla)
{
    auto* tabla = new ZCMapRejillaTableView;
    auto* modelo = new FilasDeMuestra(tabla);
    // The model gets its grid before the view gets the model, because a view asks for columns and
    // headers as soon as it is attached.
    modelo->SetMapRejilla(rejilla);
    tabla->setModel(modelo);
    tabla->Init(rejilla);
    tabla->RedimensionaColumnas(true);
    tabla->setWindowTitle(rejilla->GetNombre());
    tabla->resize(tabla->CalculaAnchoOriginalMap() + 24, 300);
    return tabla;
}

void VentanasRejillas(const Solucion& solucion, ListaVentanas& ventanas)
{
    QList<const ZCMapObjeto*> rejillas;
    solucion.aplicacion->GetObjetos(moRejilla, rejillas);
    for (const ZCMapObjeto* rejilla : qAsConst(rejillas))
        ventanas << Ventana{"rejilla_" + rejilla->GetIdentificador().GetTexto().toLower(),
                            "Rejilla: " + rejilla->GetNombre(), [=] { return TablaDeRejilla(rejilla); }};
}
