/*
 * Puts a value meant for a field through a row of questions, and adds an error to the given
 * property for each that answers with a sentence. The questions share one ValorParaCampo with the
 * field, its table, the formula and who gives it. Some look at the compiled steps, where PuedeDar
 * picks out those whose value may be the result; others compare the field with what GetResultado
 * works out. None needs another's answer, so one value may get several errors.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/Parecido.h"
#include "core/values/Textos.h"

#include <algorithm>

// What a field does with the value of a formula.

namespace {

using F = FormulaCompilada;

/// Whether one of the values that the formula may give is such a one.
template<class Es>
bool PuedeDar(const F& formula, Es es)
{
    // A step gives the result when the end or one of these jumps follows it, with finito steps
    // passed over. With literal, literal, suma only suma gets to `es`; with literal, salta,
    // literal both literals do. The first yes ends it, so a caller that wants to see them all
    // answers no.
    const QVector<F::Paso>& pasos = formula.pasos;
    for (int k = 0; k < pasos.size(); ++k) {
        int detras = k + 1;
        while (detras < pasos.size() && pasos.at(detras).codigo == F::finito)
            ++detras;
        const bool queda = detras == pasos.size() || pasos.at(detras).codigo == F::salta ||
                           pasos.at(detras).codigo == F::saltaSiLleno || pasos.at(detras).codigo == F::intentado;
        if (queda && es(pasos.at(k)))
            return true;
    }
    return false;
}

/// Pictures and files lie beside their record.
bool VaAparte(const ZCMapObjeto* campo)
{
    return campo && GetTipoCampo(campo) == tcObjeto &&
           (GetTipoCampoObjeto(campo) == coDibujo || GetTipoCampoObjeto(campo) == coBinario);
}

/// Whether it may give the picture of another field than `menos`.
bool DaDibujo(const F& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* menos)
{
    return PuedeDar(formula, [&](const F::Paso& paso) {
        if (paso.codigo != F::campo)
            return false;
        const ZCMapObjeto* campo = ResuelveRuta(tabla, formula.rutas.at(paso.i).texto).campo;
        // `menos` is left out just where the route names it in `campo`; with that empty, a path
        // leads to it, and its picture counts. A null `menos` leaves nothing out.
        return VaAparte(campo) && (campo != menos || formula.rutas.at(paso.i).campo.IsEmpty());
    });
}

// The questions, each with its sentence for people; empty when all is well.

QString SiSeCalcula(const ValorParaCampo& v)
{
    return EsCampoFormula(GetTipoCampo(v.campo))
               ? ZCMapObjeto::tr("%1 se calcula, y no toma otro valor. Quítelo de aquí, o cambie el tipo del campo")
                     .arg(v.campo->GetIdentificador().GetTexto())
               : QString();
}

/// Pictures are copied where a formula names nothing but their field; what it computes, and what a variable holds, is a
/// text.
QString SiPierdeDibujo(const ValorParaCampo& v)
{
    if (!VaAparte(v.campo) || !v.tabla)
        return {};
    const F& f = v.formula.GetCompilada();
    // A bare field or path is copied as it is, so it will do between fields of one kind, and one
    // that leads to no picture has none to lose. A drawing for a binary field goes on to the tests
    // below.
    if (f.tipo == ZCFormula::campo || f.tipo == ZCFormula::ruta) {
        const ZCMapObjeto* suyo = ResuelveRuta(v.tabla, f.compacto.mid(1)).campo;
        if (!VaAparte(suyo) || GetTipoCampoObjeto(suyo) == GetTipoCampoObjeto(v.campo))
            return {};
    }
    // A variable counts when a line of the same process may have put a picture into it. That
    // line's formula is read in its own source table, not in `v.tabla`.
    const auto guardaDibujo = [&](const F::Paso& paso) {
        return paso.codigo == F::palabra && BuscaLinea(GetProcesoInstruccion(v.quien), [&](const ZCMapObjeto* linea) {
                   return GetComandoInstruccion(linea) == ciSetVariableLocal &&
                          ZCIdentificadorPrimario(GetParamInstruccion(linea, 1)) == f.palabras.at(paso.i).id &&
                          DaDibujo(ZCFormula(GetParamInstruccion(linea, 2)).GetCompilada(),
                                   GetTablaOrigenInstruccion(linea), nullptr);
               });
    };
    return DaDibujo(f, v.tabla, v.campo) || PuedeDar(f, guardaDibujo)
               ? ZCMapObjeto::tr("%1 no recibe nada así: un dibujo o un fichero solo se copia de otro campo, no de una "
                                 "variable ni de un cálculo. Ponga solo el camino hasta ese campo, como #ENLACE.%1")
                     .arg(v.campo->GetIdentificador().GetTexto())
               : QString();
}

QString SiNombraUnItem(const ValorParaCampo& v)
{
    const F& f = v.formula.GetCompilada();
    // Each step asked overwrites `error`, and the search stops at the first sentence, so what is
    // left is that sentence, or empty after a last step without one.
    QString error;
    PuedeDar(f, [&](const F::Paso& paso) {
        error = paso.codigo == F::literal ? GetNombrePorCodigo(v.campo, f.literales.at(paso.i)) : QString();
        return !error.isEmpty();
    });
    return error;
}

/// Another record's code is to go into a link of the new one, or its own into something else.
QString GetRemedioSinCodigo(const ValorParaCampo& v)
{
    // The order of the cases matters. A trigger before the insert is sent to the internal one, and
    // a field's own formula for a link to another table has to go; what reaches the last line is
    // an instruction that fills a link.
    const ZCMapObjeto* dueno = GetProcesoInstruccion(v.quien);
    const QString interno = GetDescripcionTipoTrigger(trgAltaInterno);
    if (dueno->GetTipo() == moTrigger && GetTipoTrigger(dueno) == trgAltaAnterior)
        return ZCMapObjeto::tr("Hágalo en el trigger «%1»").arg(interno);
    if (v.quien->GetTipo() == moCampo && GetMapTablaEnlazada(v.campo) && GetMapTablaEnlazada(v.campo) != v.tabla)
        return ZCMapObjeto::tr("Quítelo de aquí"); // later its code would lead to a record of somebody else
    if (GetTipoCampoPuntero(v.campo) == cpNinguno || v.quien->GetTipo() != moInstruccion)
        return ZCMapObjeto::tr("Elija para %1 un tipo de fórmula, o hágalo en el trigger «%2»")
            .arg(v.campo->GetIdentificador().GetTexto(), interno);
    return ZCMapObjeto::tr("El de otra ficha se guarda antes de este bloque en una variable, con «%1»")
        .arg(GetDescripcionComandoInstruccion(ciSetVariableLocal));
}

/// A new record gets its automatic code when it is stored, unless a line gives it one.
QString SiLeeSuCodigo(const ValorParaCampo& v)
{
    // The giver is what the record comes from: for a line what GetDadorInstruccion finds, else
    // `quien` itself. The record is new under a line that creates it in memory, in a trigger
    // before the insert, and for a field's own formula.
    const ZCMapObjeto* dador = v.quien->GetTipo() == moInstruccion ? GetDadorInstruccion(v.quien) : v.quien;
    const bool esNueva = dador->GetTipo() == moInstruccion ? GetComandoInstruccion(dador) == ciCrearNuevaFichaMemoria
                         : dador->GetTipo() == moTrigger   ? GetTipoTrigger(dador) == trgAltaAnterior
                                                           : dador->GetTipo() == moCampo;
    const ZCMapObjeto* codigo = esNueva && v.tabla ? GetCampoCodigo(v.tabla) : nullptr;
    if (!codigo || GetModoGenerarClave(codigo) == gclNo)
        return {};
    const F& f = v.formula.GetCompilada();
    // Whether step `k` compares the value or decides on it. Past the end it counts as salta, which
    // does neither.
    const auto pregunta = [&f](int k) {
        const F::Codigo hace = k < f.pasos.size() ? f.pasos.at(k).codigo : F::salta;
        return (hace >= F::igual && hace <= F::menorIgual) ||
               (hace >= F::condicion && hace <= F::decideCierto && hace != F::salta);
    };
    // The question may be the next step or the one after: campo, condicion asks at once, campo,
    // literal, igual one step later. Another read of the code is an error unless a line under the
    // giver sets it, wherever that line stands.
    for (int k = 0; k < f.pasos.size(); ++k) // whether there is a code may be asked
        if (f.pasos.at(k).codigo == F::campo && f.rutas.at(f.pasos.at(k).i).campo == codigo->GetIdentificador() &&
            !pregunta(k + 1) && !pregunta(k + 2))
            return BuscaLinea(dador,
                              [codigo](const ZCMapObjeto* linea) {
                                  return CambiaLoDeSuLugar(GetComandoInstruccion(linea), odFicha) &&
                                         GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea) == codigo;
                              })
                       ? QString()
                       : ZCMapObjeto::tr("La ficha nueva aún no tiene código, y aquí no lo da. %1")
                             .arg(GetRemedioSinCodigo(v));
    return {};
}

QString SiSumaDias(const ValorParaCampo& v)
{
    const QString error =
        GetTipoCampo(v.campo) == tcFecha ? GetDiasComoSegundos(v.formula.GetCompilada(), v.tabla, v.quien) : QString();
    return error.isEmpty() ? error : v.campo->GetIdentificador().GetTexto() + QLatin1String(": ") + error;
}

/// A moment that is given an hour alone takes today's date: that of the person who happens to store the record. A line
/// may mean just that.
QString SiLeFaltaElDia(const ValorParaCampo& v)
{
    // `hora` is an hour without a day, so a date or a whole moment passes. Lines and a field's own
    // formula are not asked.
    if (v.quien->GetTipo() != moComponenteActualizacion || GetTipoCampo(v.campo) != tcTiempo ||
        GetResultado(v.formula.GetCompilada(), {CamposDeTabla(v.tabla), {}, {}}).tiempo != ResultadoFormula::hora)
        return {};
    return ZCMapObjeto::tr("%1 tomaría el día en que alguien guarda la ficha. Escriba también cuál, como en "
                           "dateTime(fecha,%2)")
        .arg(v.campo->GetIdentificador().GetTexto(), v.formula.GetTexto());
}

/// A field cuts what a computed one with the same formula shows rounded. Who wants whole numbers may mean just that,
/// and a line may number its days on purpose.
QString SiNoCabe(const ValorParaCampo& v)
{
    if (GetTipoCampo(v.campo) != tcNumerico)
        return {};
    const ResultadoFormula da = GetResultado(v.formula.GetCompilada(), {CamposDeTabla(v.tabla), {}, {}});
    if (v.quien == v.campo && (da.tiempo == ResultadoFormula::fecha || da.tiempo == ResultadoFormula::momento))
        return ZCMapObjeto::tr("El campo guarda números, y esto da una fecha");
    const int decimales = GetDecimalesCampo(v.campo);
    // A result of up to 4 decimals for a field with 2 gets the advice to write round(...,2). A
    // field without decimals passes, and so does a result that fits.
    if (!decimales || da.decimales <= decimales)
        return {};
    QString legible;
    ZCFormula::CambiaIdCajaPorNombreCaja(v.formula.GetTexto(), legible);
    return ZCMapObjeto::tr("Puede dar más decimales que %1, y los que sobran se quitan sin redondear. Escriba: "
                           "round(%2,%3)")
        .arg(v.campo->GetIdentificador().GetTexto(), legible, QString::number(decimales));
}

/// What a formula puts together: the texts in it that stand in its value.
void AnadeTextos(const QVector<OperacionFormula>& operaciones, int paso, QString& textos)
{
    // Goes from one sum down through its operands: literal texts are added and sums below are
    // followed, while another operation ends the way, since a text that it takes need not show in
    // the value. For "a"+N+"b" it gathers "ab". An operand that names `paso` itself is not
    // followed, or this would not end.
    for (const OperacionFormula& operacion : operaciones) {
        if (operacion.paso != paso || operacion.codigo != F::suma)
            continue;
        for (const OperandoFormula* operando : {&operacion.izquierda, &operacion.derecha})
            if (operando->literal && operando->literal->GetTipo() == ZCDato::Texto)
                textos += operando->literal->GetTexto();
            else if (!operando->literal && operando->paso >= 0 && operando->paso != paso)
                AnadeTextos(operaciones, operando->paso, textos);
    }
}

/// A sign that the field does not know becomes a blank.
QString SiFaltanLetras(const ValorParaCampo& v)
{
    const auto admite = LetrasDelAlfabeto(GetTipoCampo(v.campo));
    if (!admite)
        return {};
    const F& f = v.formula.GetCompilada();
    QVector<OperacionFormula> operaciones;
    GetResultado(f, {CamposDeTabla(v.tabla), {}, {}}, &operaciones);
    QString textos;
    // The answer is no each time, so that PuedeDar goes through every step that may be the result.
    // A step's number comes from its address, which works because PuedeDar hands on references
    // into `f.pasos` and not copies.
    PuedeDar(f, [&](const F::Paso& paso) {
        if (paso.codigo == F::literal && f.literales.at(paso.i).GetTipo() == ZCDato::Texto)
            textos += f.literales.at(paso.i).GetTexto();
        else
            AnadeTextos(operaciones, int(&paso - f.pasos.constData()), textos);
        return false;
    });
    // Has to come before the search, so that a letter which IgualaLetras makes fit is not
    // reported.
    IgualaLetras(textos, admite);
    const auto falta = std::find_if(textos.cbegin(), textos.cend(), [&admite](QChar c) { return !admite(c); });
    // The first sign that does not fit is named. The type to choose goes by the slash: tcAlfaUtf16
    // if the field takes it, else tcAlfaLatin1.
    return falta == textos.cend()
               ? QString()
               : ZCMapObjeto::tr("%1 no guarda «%2»: quedaría en blanco. Escriba otro signo, o elija para ese campo el "
                                 "tipo «%3»")
                     .arg(v.campo->GetIdentificador().GetTexto(), QString(*falta),
                          _apszMOCampoTipos.Texto(admite(QChar('/')) ? tcAlfaUtf16 : tcAlfaLatin1));
}

/// What the formula says by itself is told where it stands.
QString SiSeEscribeDeOtroModo(const ValorParaCampo& v)
{
    // What GetMalEntendida finds without the field is left to that other place; here counts what
    // it finds only with the field known.
    return GetMalEntendida(v.formula, v.tabla, v.quien).isEmpty()
               ? GetMalEntendida(v.formula, v.tabla, v.quien, v.campo)
               : QString();
}

} // namespace

QString GetNombrePorCodigo(const ZCMapObjeto* campo, const ZCDato& escrito)
{
    const ZCMapObjeto* lista = campo && GetTipoCampoPuntero(campo) == cpEstatica
                                   ? GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
                                   : nullptr;
    // Empty without a list, too, so the next test returns before it touches a null `lista`.
    const QString texto = lista ? escrito.GetTexto() : QString();
    if (texto.isEmpty() || lista->GetObjeto(moTablaEstaticaItem, ZCIdentificadorPrimario(texto)))
        return {};
    // With an item 1 called Rojo, "rojo" gets the advice to write "1", as capitals make no
    // difference.
    for (const ZCMapObjeto* item : GetSubObjetos(lista, moTablaEstaticaItem))
        if (!item->GetNombre().compare(texto, Qt::CaseInsensitive))
            return ZCMapObjeto::tr(
                       "%1 guarda el código de lo elegido, y no su nombre. Escriba \"%2\" en lugar de \"%3\"")
                .arg(campo->GetIdentificador().GetTexto(), item->GetIdentificador().GetTexto(), texto);
    return escrito.GetTipo() == ZCDato::Texto
               ? ZCMapObjeto::tr("%1 no tiene ningún ítem con el código \"%2\"").arg(lista->GetNombre(), texto)
               : QString();
}

void ControlaValor(const ValorParaCampo& v, int propiedad, ZCMapErrorInfo* info)
{
    if (!v.campo)
        return;
    // Errors are added in this order, and one does not stop the rest. The questions read `v.campo`
    // unasked, so a null field must have left above.
    for (const auto& pregunta : {SiSeCalcula, SiPierdeDibujo, SiNombraUnItem, SiLeeSuCodigo, SiSumaDias, SiLeFaltaElDia,
                                 SiNoCabe, SiFaltanLetras, SiSeEscribeDeOtroModo}) {
        const QString error = pregunta(v);
        if (!error.isEmpty())
            info->AddErrorPropiedad(propiedad, error);
    }
}
