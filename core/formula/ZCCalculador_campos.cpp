/*
 * Answers what a formula asks about fields and global variables. With a record, a field named by
 * path is turned into a position in the record's layout and read there. Without one, the path is
 * resolved against the table definition and a made-up value of the right type comes back. Handing
 * out such a value through a path, an old value by position or a global variable sets
 * m_muestraLeida, which marks the result as resting on samples. The overloads that take an
 * extension fall back to the plain ones when it is empty, and FuncionDeCampo maps the compiled
 * field functions onto these methods.
 */
#include "core/formula/ZCCalculador.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/Funciones.h"
#include "core/formula/MotorJavaScript.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/Variable.h"
#include "core/process/ZCRunVariables.h"
#include "core/records/ZCRegistro.h"

// Fields and global variables as the evaluator answers them by itself: from its record, else with a sample.

namespace {

/// A value that a field of that type could have.
ZCDato MuestraDeCampo(const ZCMapObjeto* campo)
{
    // Text fields answer with their own identifier, so a sample result shows which field it came
    // from. Numbers and booleans answer 1, which also keeps a division by the field from dividing
    // by zero. Types not listed here give an empty text.
    switch (GetTipoCampo(campo)) {
    case tcAlfa256:
    case tcAlfa128:
    case tcAlfa64:
    case tcAlfa40:
    case tcAlfaLatin1:
    case tcAlfaUtf16:
    case tcFormulaAlfabetica: return ZCDato(campo->GetIdentificador().GetTexto());
    case tcNumerico:
    case tcBooleano:
    case tcFormulaNumerica: return ZCDato(1);
    case tcFecha:
    case tcFormulaFecha: return ZCDato(QDate::currentDate());
    case tcHora: return ZCDato(QTime::currentTime());
    case tcTiempo:
    case tcFormulaTiempo: return ZCDato(QDateTime::currentDateTime());
    default: return ZCDato(QString());
    }
}

ZCDato MuestraDeVariable(const ZCMapObjeto* variable)
{
    // The fallback differs from that of fields: a variable of any type not listed counts as a
    // number and gives 1, not an empty text.
    switch (GetTipoVariable(variable)) {
    case tvAlfabetico: return ZCDato(variable->GetIdentificador().GetTexto());
    case tvFecha: return ZCDato(QDate::currentDate());
    case tvHora: return ZCDato(QTime::currentTime());
    case tvTiempo: return ZCDato(QDateTime::currentDateTime());
    default: return ZCDato(1);
    }
}

const ZCMapObjeto* CampoDeTabla(const ZCMapObjeto* tabla, int i)
{
    // A null table, a table without a field list and a position out of range all end in null, so
    // callers need a single test.
    const ZCSublista* campos = tabla ? tabla->GetSublista(moCampo) : nullptr;
    return campos && i >= 0 && i < campos->size() ? campos->at(i) : nullptr;
}

/// Dates and times in Qt's letters.
ZCDato ConFormato(const ZCDato& valor, const QString& formato)
{
    // Just these three types use the format. A number or a text comes back as its plain text, with
    // the format ignored.
    switch (valor.GetTipo()) {
    case ZCDato::Fecha: return ZCDato(valor.GetFecha().toString(formato));
    case ZCDato::Hora: return ZCDato(valor.GetHora().toString(formato));
    case ZCDato::Tiempo: return ZCDato(valor.GetTiempo().toString(formato));
    default: return ZCDato(valor.GetTexto());
    }
}

} // namespace

// The record's table serves as both arguments of the other constructor, and a null record gives
// two nulls. A delegating constructor cannot initialise members in its list, so m_registro has to
// be set in the body, after the other constructor has run.
ZCCalculador::ZCCalculador(const ZCRegistro* registro)
    : ZCCalculador(registro ? registro->GetTabla() : nullptr, registro ? registro->GetTabla() : nullptr)
{
    m_registro = registro;
}

const ZCRegistro* ZCCalculador::GetRegistro() const { return m_registro; }

const ZCMapObjeto* ZCCalculador::GetMapTabla(const ZCIdentificadorPrimario& ext)
{
    // An empty identifier means the evaluator's own table. An extension is looked up in the
    // principal object of m_pMOMain, and a gap at any step gives null, so the result must be
    // allowed to be null.
    if (ext.IsEmpty())
        return m_pMOTabla;
    const ZCMapObjeto* principal = m_pMOMain ? m_pMOMain->GetObjetoPrincipal() : nullptr;
    const ZCMapObjeto* extension = principal ? principal->GetObjeto(moFichaExtension, ext) : nullptr;
    return extension ? GetTablaFichaExtension(extension) : nullptr;
}

/// Throws when the path names no field.
ZCDato ZCCalculador::Muestra(const ZCMapObjeto* tabla, const QString& ruta)
{
    // The field is checked before the flag is set, so a path that fails does not count as a sample
    // read. For the name of an item the link field's identifier stands in, and for its icon an
    // empty text does.
    const FinDeRuta fin = ResuelveRuta(tabla, ruta);
    if (!fin.campo)
        throwErrorCampoInexistente(ruta);
    m_muestraLeida = true;
    if (fin.que == FinDeRuta::nombreItem)
        return ZCDato(fin.campo->GetIdentificador().GetTexto());
    return fin.que == FinDeRuta::iconoItem ? ZCDato(QString()) : MuestraDeCampo(fin.campo);
}

/// The position of an own field of the record; a path leads to records that this evaluator does not know.
int ZCCalculador::CampoPropio(const ZCRegistro& registro, const QString& ruta)
{
    // Since a negative position throws here, callers use the result as an index without testing it
    // again.
    const int i = registro.GetDiseno().PosicionCampo(LeeIdentificadorFormula(ruta));
    if (i < 0)
        throwErrorCampoInexistente(ruta);
    return i;
}

ZCDato ZCCalculador::GetCampo(const QString& ruta)
{
    const ZCRegistro* registro = GetRegistro();
    if (!registro)
        return Muestra(m_pMOTabla, ruta);
    ZCDato valor;
    // The part after the first dot decides the route: "A" leaves item empty and reads the field
    // directly, while "A.NAME" leaves "NAME" and continues below.
    const QString item = ruta.section(QLatin1Char('.'), 1);
    if (item.isEmpty()) {
        registro->GetCampo(CampoPropio(*registro, ruta), valor);
        return valor;
    }
    // Behind a link to a static table stand the name and the icon of the item.
    const int i = CampoPropio(*registro, ruta.section(QLatin1Char('.'), 0, 0));
    const ZCDisenoTabla::Campo& campo = registro->GetDiseno().GetCampo(i);
    // The comparison takes the whole rest of the path, so "A.B.NAME" gives "B.NAME" and throws. So
    // does "A.NAME" when A is not a link to a static table.
    if (campo.enlace != cpEstatica || (item != QLatin1String("NAME") && item != QLatin1String("ICON")))
        throwErrorCampoInexistente(ruta);
    // The empty text set here remains the answer for ICON and for a static table that cannot be
    // found; neither case throws.
    valor.SetTexto(QString());
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, campo.tablaEstatica);
    if (tabla && item == QLatin1String("NAME")) {
        // The field holds the code of the item, which is read as text and used as the identifier
        // to look up in the static table.
        QString codigo;
        registro->GetCampo(i, codigo);
        valor.SetTexto(GetNombreItemTablaEstatica(tabla, ZCIdentificadorPrimario(codigo)));
    }
    return valor;
}

ZCDato ZCCalculador::GetCampo(const QString& ruta, const QString& formato)
{
    const ZCRegistro* registro = GetRegistro();
    // A plain field is formatted by the record itself. Samples and item names have no record
    // position to ask for, so their value is fetched first and formatted afterwards.
    if (!registro || ruta.contains(QLatin1Char('.')))
        return ConFormato(GetCampo(ruta), formato);
    QString texto;
    registro->GetCampo(CampoPropio(*registro, ruta), texto, formato);
    return ZCDato(texto);
}

bool ZCCalculador::IsEmptyCampo(const QString& ruta)
{
    const ZCRegistro* registro = GetRegistro();
    // The value is read before the record is tested so that a wrong path throws in both cases.
    // Without a record the answer is then false, in line with a sample standing for a filled
    // field.
    const ZCDato valor = GetCampo(ruta);
    if (!registro)
        return false;
    const int i = registro->GetDiseno().PosicionCampo(LeeIdentificadorFormula(ruta));
    // A position below zero can only come from a dotted path here, because GetCampo has already
    // thrown for an unknown plain field. Such a path and a formula field are judged by the value
    // just obtained, other fields by the record. The test for a negative position must stay first,
    // as it guards the index.
    return i < 0 || registro->GetDiseno().GetCampo(i).EsFormula() ? valor.IsEmpty() : registro->IsEmpty(i);
}

bool ZCCalculador::HaCambiadoCampo(const QString& ruta)
{
    if (const ZCRegistro* registro = GetRegistro())
        return registro->HaCambiadoValor(CampoPropio(*registro, ruta));
    // Called for its exception alone: the sample is dropped, and a field without a record counts
    // as unchanged.
    Muestra(m_pMOTabla, ruta);
    return false;
}

ZCDato ZCCalculador::GetOldCampo(const QString& campo)
{
    if (const ZCRegistro* registro = GetRegistro())
        return GetOldCampo(CampoPropio(*registro, campo));
    if (campo.contains(QLatin1Char('.'))) // a record knows only what it has held itself
        throwErrorCampoInexistente(campo);
    return Muestra(m_pMOTabla, campo);
}

ZCDato ZCCalculador::GetOldCampo(int campo)
{
    // Unlike the overload by path, this one does not throw for a position without a field when
    // there is no record: the value stays as constructed.
    ZCDato valor;
    if (const ZCRegistro* registro = GetRegistro()) {
        registro->GetOldCampo(campo, valor);
    } else if (const ZCMapObjeto* objeto = CampoDeTabla(m_pMOTabla, campo)) {
        m_muestraLeida = true;
        valor = MuestraDeCampo(objeto);
    }
    return valor;
}

void ZCCalculador::GetCampo(int campo, QString& texto) const
{
    // Cleared first, so that without a record a position that matches no field gives an empty
    // text, not what the caller had in it.
    texto.clear();
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetCampo(campo, texto);
    else if (const ZCMapObjeto* objeto = CampoDeTabla(m_pMOTabla, campo))
        texto = MuestraDeCampo(objeto).GetTexto();
}

ZCDato ZCCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref)
{
    // With a record the lookup is skipped on purpose and the null leads to the exception, so this
    // method gives a value just when there is no record.
    const ZCMapObjeto* variable = GetRegistro() ? nullptr : GetEstibador()->GetObjeto(moVariable, ref);
    if (!variable)
        throwErrorVariableInexistente(ref.GetTexto());
    m_muestraLeida = true;
    return MuestraDeVariable(variable);
}

ZCDato ZCCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref, int indice)
{
    const ZCMapObjeto* variable = GetRegistro() ? nullptr : GetEstibador()->GetObjeto(moVariable, ref);
    // A variable that is not an array is refused like an unknown one, as is a negative index. The
    // error names the element, for example "X[3]". The sample is the same for any index from 0 on.
    if (!variable || !GetArrayVariable(variable) || indice < 0)
        throwErrorVariableInexistente(QStringLiteral("%1[%2]").arg(ref.GetTexto()).arg(indice));
    m_muestraLeida = true;
    return MuestraDeVariable(variable);
}

ZCDato ZCCalculador::GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    // A field of an extension is answered with a sample even when there is a record, because the
    // record belongs to the evaluator's own table.
    return ext.IsEmpty() ? GetCampo(ruta) : Muestra(GetMapTabla(ext), ruta);
}

ZCDato ZCCalculador::GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta, const QString& formato)
{
    return ext.IsEmpty() ? GetCampo(ruta, formato) : ConFormato(Muestra(GetMapTabla(ext), ruta), formato);
}

bool ZCCalculador::IsEmptyCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    if (ext.IsEmpty())
        return IsEmptyCampo(ruta);
    // Resolving the path still matters, since it throws for a wrong one; the sample itself counts
    // as not empty.
    Muestra(GetMapTabla(ext), ruta);
    return false;
}

bool ZCCalculador::HaCambiadoCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    if (ext.IsEmpty())
        return HaCambiadoCampo(ruta);
    Muestra(GetMapTabla(ext), ruta);
    return false;
}

void ZCCalculador::GetCampo(int campo, ZCDecimal& valor) const
{
    // The typed overloads set their fallback first and let the record overwrite it. Without a
    // record this one gives 0, not the 1 of a sample, and does not check the position.
    valor = 0;
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetCampo(campo, valor);
}

void ZCCalculador::GetCampo(int campo, QDate& valor) const
{
    valor = QDate::currentDate();
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetCampo(campo, valor);
}

void ZCCalculador::GetCampo(int campo, QTime& valor) const
{
    valor = QTime::currentTime();
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetCampo(campo, valor);
}

void ZCCalculador::GetCampo(int campo, QDateTime& valor) const
{
    valor = QDateTime::currentDateTime();
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetCampo(campo, valor);
}

bool ZCCalculador::IsEmptyCampo(int campo) const
{
    const ZCRegistro* registro = GetRegistro();
    // Without a record a field is neither empty nor, in the next method, modified, which agrees
    // with the overloads by path.
    return registro && registro->IsEmpty(campo);
}

bool ZCCalculador::HaCambiadoCampo(int campo) const
{
    const ZCRegistro* registro = GetRegistro();
    return registro && registro->HaCambiado(campo);
}

void ZCCalculador::FuncionDeCampo(const FormulaCompilada& f, int n, int funcion, const ZCDato* argumento, ZCDato& valor)
{
    // Works in two stages. The first switch handles the functions that need the field's value or
    // state and returns; the second handles what can be read from the field's definition, plus the
    // dynamic formula. The argument is dereferenced for fcFormatValue alone, so the other
    // functions can go without one.
    const FormulaCompilada::Ruta& ruta = f.rutas.at(n);
    const bool propio = ruta.extension.IsEmpty();
    switch (funcion) {
    case fcFormatValue: {
        const QString formato = argumento->GetTexto();
        valor = propio ? GetCampo(ruta.texto, formato) : GetCampo(ruta.extension, ruta.texto, formato);
        return;
    }
    case fcIsEmpty:
        valor = ZCDato(propio ? IsEmptyCampo(ruta.texto) : IsEmptyCampo(ruta.extension, ruta.texto));
        return;
    case fcIsModified:
        valor = ZCDato(propio ? HaCambiadoCampo(ruta.texto) : HaCambiadoCampo(ruta.extension, ruta.texto));
        return;
    case fcOldValue:
        // For a field of an extension nothing is assigned, and the caller's valor stays as it was.
        if (propio)
            valor = GetOldCampo(ruta.texto);
        return;
    default: break;
    }

    // From here on the path is resolved to a field definition, so most answers are the same with
    // or without a record.
    const ZCMapObjeto* tabla = GetMapTabla(ruta.extension);
    const ZCMapObjeto* campo = ResuelveRuta(tabla, ruta.texto).campo;
    if (!campo)
        throwErrorCampoInexistente(ruta.texto);
    double minimo = 0, maximo = 0;
    ZCDecimal numero;
    switch (funcion) {
    case fcCalcDynamicFormula:
        // Only a text that is written for records of this table.
        if (!m_bComprobacion && m_pMOTabla && GetIDTablaEnlazada(campo) == m_pMOTabla->GetFullID()) {
            const ZCDato texto = propio ? GetCampo(ruta.texto) : GetCampo(ruta.extension, ruta.texto);
            valor = MotorJavaScript::CalculaDeRegistro(*this, texto.GetTexto());
        }
        return;
    case fcId: valor.SetTexto(campo->GetIdentificador().GetTexto()); return;
    case fcName: valor.SetTexto(campo->GetNombre()); return;
    case fcComments: valor.SetTexto(campo->GetComentarios()); return;
    case fcType: valor.SetValor(int(GetTipoCampo(campo))); return;
    // The object type makes sense for object fields alone; -1 marks the others.
    case fcObjectType: valor.SetValor(GetTipoCampo(campo) == tcObjeto ? int(GetTipoCampoObjeto(campo)) : -1); return;
    case fcBufferLen: valor.SetValor(GetLongitudCampo(campo)); return;
    case fcDecimals: valor.SetValor(GetDecimalesCampo(campo)); return;
    case fcIsSigned: valor = ZCDato(GetSignoCampo(campo)); return;
    case fcMinimumValue:
    case fcMaximumValue:
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
        // The limit goes through fixed notation with the field's own decimals, which avoids
        // exponents and binary remainders: -99.5 with two decimals becomes "-99.50" before it is
        // read as a decimal.
        numero.setFromString(
            QString::number(funcion == fcMinimumValue ? minimo : maximo, 'f', GetDecimalesCampo(campo)));
        valor.SetValor(numero);
        return;
    case fcBindType: valor.SetValor(int(GetTipoCampoPuntero(campo))); return;
    case fcBoundedTableId: valor.SetTexto(GetIDTablaEnlazada(campo).GetTexto()); return;
    // Any function number not named above ends here and gets the identifier of the parent field.
    default: valor.SetTexto(GetIDCampoPadre(campo).GetTexto()); return;
    }
}
