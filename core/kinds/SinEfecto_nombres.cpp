/*
 * Catches a formula that writes the name of a static-table item where the linked field holds its
 * code. It looks at two shapes, a formula that is a single literal filling such a field, and an =
 * or <> between a field and a literal. Both go through one check that looks the text up in the
 * linked table, and the first message found is returned, or an empty string.
 */
#include "core/formula/RutaFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/ZCInstruInfo.h"

/// The code of the item that is called so, unless the text is a code itself.
static QString GetCodigoDelNombre(const ZCMapObjeto* lista, const QString& texto)
{
    const ZCSubcaja* items = lista ? lista->GetSubcaja(moTablaEstaticaItem) : nullptr;
    // A text that is itself a code passes, even if another item bears it as its name.
    if (!items || texto.isEmpty() || lista->GetObjeto(moTablaEstaticaItem, ZCIdentificadorPrimario(texto)))
        return {};
    for (const ZCMapObjeto* item : *items)
        if (!item->GetNombre().compare(texto, Qt::CaseInsensitive))
            return item->GetIdentificador().GetTexto();
    return {};
}

/// The field to which a formula of the object gives its value.
static const ZCMapObjeto* GetCampoQueLlena(const ZCFormula& formula, const ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() == moCampo)
        return formula == GetContenidoInicialCampo(objeto) ? objeto : nullptr;
    // Other objects give no field, so a lone literal in them is not checked.
    return objeto->GetTipo() == moInstruccion && GetComandoInstruccion(objeto) == ciModificarCampo
               ? objeto->GetObjetoPropiedad(Instruccion_Parametro1)
               : nullptr;
}

QString GetNombrePorCodigo(const ZCFormula& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto)
{
    using F = FormulaCompilada;
    const F& f = formula.GetCompilada();
    const auto controla = [&](const ZCMapObjeto* campo, const F::Paso& paso) -> QString {
        if (!campo || GetTipoCampoPuntero(campo) != cpEstatica || paso.codigo != F::literal)
            return {};
        const QString texto = f.literales.at(paso.i).GetTexto();
        const QString codigo =
            GetCodigoDelNombre(GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo)), texto);
        return codigo.isEmpty() ? QString()
                                : TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 guarda el código de lo elegido, y no "
                                                                              "su nombre. Escriba \"%2\" en lugar de "
                                                                              "\"%3\""))
                                      .arg(campo->GetIdentificador().GetTexto(), codigo, texto);
    };
    if (f.pasos.size() == 1)
        return controla(GetCampoQueLlena(formula, objeto), f.pasos.first());
    // Steps are in postfix order: #ESTADO="Pagado" is field, literal, comparison, so the operands
    // of step i are at i-2 and i-1. That is why the loop starts at 2.
    for (int i = 2; i < f.pasos.size(); ++i) {
        const F::Paso &una = f.pasos.at(i - 2), &otra = f.pasos.at(i - 1);
        if (f.pasos.at(i).codigo != F::igual && f.pasos.at(i).codigo != F::distinto)
            continue;
        // The field may stand on either side. With two fields the other step is no literal, and
        // controla returns an empty text.
        const F::Paso& leido = una.codigo == F::campo ? una : otra;
        if (leido.codigo != F::campo || !f.rutas.at(leido.i).extension.IsEmpty())
            continue;
        const FinDeRuta fin = ResuelveRuta(tabla, f.rutas.at(leido.i).texto);
        const QString error =
            fin.que == FinDeRuta::valor ? controla(fin.campo, &leido == &una ? otra : una) : QString();
        if (!error.isEmpty())
            return error;
    }
    return {};
}
