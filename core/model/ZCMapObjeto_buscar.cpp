/*
 * Searches one object for a text and then, recursively, its sub-objects. The places that contain
 * the text, from identifier, names, comments and properties, are gathered first, so that an object
 * is added to the result with all its places together. The result is shared by the whole recursion
 * and never cleared here, and an object is added ahead of its own sub-objects.
 */
#include "core/kinds/Instruccion.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCMapObjeto.h"

#include <algorithm>

// Search in the texts of an object and its sub-objects.

void ZCMapObjeto::GetObjetosByContent(const QString& texto, ZCFoundMapObjetos& hallados,
                                      Qt::CaseSensitivity mayusculas) const
{
    // An empty text is contained in any string, so with one each object visited matches at least
    // by its identifier.
    const auto contiene = [&](const QString& donde) { return donde.contains(texto, mayusculas); };
    const auto alguno = [&](const auto& lista) { return std::any_of(lista.begin(), lista.end(), contiene); };
    const auto enFormula = [&](const ZCFormula& formula) {
        return contiene(formula.AnalizaTipoLenguaje() == 1 ? formula.GetFormulaJavaScript() : formula.GetTexto());
    };
    const auto enPropiedad = [&](int i) {
        // Propiedad casts an untyped pointer, so each case must name the C++ type in which that
        // data type is stored.
        switch (m_info->propiedades[i].tipo) {
        case tdIdentificador: return contiene(Propiedad<ZCIdentificadorPrimario>(i).GetTexto());
        case tdReferencia: return contiene(Propiedad<ZCIdentificadorRef>(i).GetTexto());
        case tdReferenciaTotal: return contiene(Propiedad<ZCIdentificadorTotal>(i).GetTexto());
        case tdTextosIdiomas: return alguno(Propiedad<ZCStringsMapIdiomas>(i).textos);
        case tdTexto:
        case tdParametro:
        case tdControl:
        case tdScript: return contiene(Propiedad<QString>(i));
        case tdListaTextos: return alguno(Propiedad<QStringList>(i));
        case tdFormula: return enFormula(Propiedad<ZCFormula>(i));
        case tdListaFormulas: {
            const auto& formulas = Propiedad<QList<ZCFormula>>(i);
            return std::any_of(formulas.begin(), formulas.end(), enFormula);
        }
        case tdListaCampoFormula: {
            const auto& pares = Propiedad<ZCListaCampoFormula>(i);
            return std::any_of(pares.begin(), pares.end(), [&](const auto& par) {
                return contiene(par.first.GetTexto()) || enFormula(par.second);
            });
        }
        default:
            // An instruction is found by the name of its command.
            if (GetTipo() == moInstruccion && i == Instruccion_Comando)
                return contiene(GetDescripcionComandoInstruccion(this));
            // A variant without a text form gives an empty string here, which only an empty search
            // text matches.
            return contiene(variantDataPropiedad(i).toString());
        }
    };

    // Special places and plain property indexes share this list, so the sitio constants must
    // differ from every valid index.
    QList<int> sitios;
    if (contiene(m_id.GetTexto()))
        sitios.append(ZCFoundMOItem::sitioIdentificador);
    if (alguno(m_nombres.textos))
        sitios.append(ZCFoundMOItem::sitioNombres);
    if (contiene(m_comentarios))
        sitios.append(ZCFoundMOItem::sitioComentarios);
    for (int i = 0; i < m_info->numPropiedades; ++i)
        if (enPropiedad(i))
            sitios.append(i);
    if (!sitios.isEmpty())
        hallados.add(this, sitios);

    // The recursion ends at kinds that list no sub-object kinds.
    for (int t = 0; t < m_info->numSubobjetos; ++t) {
        QList<const ZCMapObjeto*> subobjetos;
        GetObjetos(m_info->subobjetos[t], subobjetos);
        for (const ZCMapObjeto* sub : qAsConst(subobjetos))
            sub->GetObjetosByContent(texto, hallados, mayusculas);
    }
}
