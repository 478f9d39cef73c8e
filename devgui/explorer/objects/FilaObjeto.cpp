/*
 * Gives the explorer's views one way to show an object as a row and to write back what is typed
 * there. DatoObjeto answers the roles of a model, SeEscribeObjeto tells whether a cell may be
 * edited, and EscribeObjeto compares the new text with DatoObjeto's edit value before it changes
 * the object. Small helpers for icons, font and colour complete them.
 */
#include "devgui/explorer/objects/FilaObjeto.h"

#include "basegui/drawing/ZCTonos.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGuiApplication>
#include <QIcon>

QString GetTituloObjeto(const ZCMapObjeto* objeto)
{
    return objeto->GetTipo() == moTrigger ? GetDescripcionTipoTrigger(objeto) : objeto->GetIdentificador().GetTexto();
}

QVariant DatoObjeto(const ZCMapObjeto* objeto, int columna, int role)
{
    switch (role) {
    case Qt::DisplayRole:
        return columna == 0 ? GetTituloObjeto(objeto) : columna == 1 ? QVariant(objeto->GetNombre()) : QVariant();
    case Qt::EditRole:
        // In column 0 a trigger displays its description but is edited by its identifier, so the
        // two roles cannot share one answer.
        return columna == 0   ? objeto->GetIdentificador().GetTexto()
               : columna == 1 ? QVariant(objeto->GetNombre())
                              : QVariant();
    case Qt::DecorationRole: return columna == 0 ? GetGestorRecursos()->GetIcono(objeto->GetTipo()) : QVariant();
    case Qt::FontRole:
        if (objeto->TieneEstilo(eoPuntoDeInsercion)) {
            QFont cursiva;
            cursiva.setItalic(true);
            return cursiva;
        }
        return {};
    default: return {};
    }
}

bool SeEscribeObjeto(const ZCMapObjeto* objeto, int columna)
{
    return (columna == 1 || (columna == 0 && !objeto->EsIdentificadorDisabled())) && SePuedeEditar(objeto) &&
           !objeto->EsObjetoAuto();
}

bool EscribeObjeto(ZCMapObjeto* objeto, int columna, const QString& texto, ZCView* quien)
{
    if (texto == DatoObjeto(objeto, columna, Qt::EditRole).toString())
        return false;
    const EPropiedadComun propiedad = columna == 0 ? pcIdentificador : pcNombre;
    const ZCIdentificadorPrimario id(texto);
    // A different text can still make the same identifier, hence the second comparison after the
    // one of the texts.
    if (columna == 0 && (id.IsEmpty() || id == objeto->GetIdentificador() || !SePuedeRenombrar(objeto, id)))
        return false;
    // Stands before the notice because locals are destroyed in reverse order: the step outlives
    // the notice.
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(objeto), objeto,
                           ZCMapObjetoEditView::GetTextoModificar(objeto, -1, propiedad));
    if (!paso)
        return false;
    const Anuncio anuncio = Anuncio::Modificacion(objeto, propiedad, quien);
    if (columna == 0) {
        objeto->SetIdentificador(id, false);
    } else {
        // A copy of all the names, in which one language is replaced, so the others survive
        // SetNombres.
        ZCStringsMapIdiomas nombres = objeto->GetNombres();
        nombres.textos.insert(GetKeyEscrita(nombres, objeto->GetCaja()->GetIdiomas()), texto);
        objeto->SetNombres(nombres);
    }
    return true;
}

QIcon GetIconoCaja(const ZCMapCaja* caja, int tamano)
{
    QString ruta;
    caja->GetNameMimeSourceCajaTipo(ruta, tamano);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

QFont FuenteNegrita()
{
    QFont negrita;
    negrita.setWeight(QFont::Bold);
    return negrita;
}

QColor ColorLegible(const QColor& color)
{
    const QPalette paleta = QGuiApplication::palette();
    if (!ZCTonos::EsOscura(paleta))
        return color;
    const QColor texto = paleta.color(QPalette::Text);
    // Equality includes the alpha value: black that is partly transparent is mixed like other
    // colours.
    return color == QColor(Qt::black) ? texto : ZCTonos::Mezcla(color, texto, 0.5);
}
