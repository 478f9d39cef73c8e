/*
 * Finds the names inside a formula's text, either to replace one after an object gets a new
 * identifier or to list the objects, fields and local variables it mentions. Both jobs walk the
 * text name by name with FormulaNombres, and the class of a name decides which kind of object it
 * can refer to. The OnChangeID methods share Renombra and return true just when they have written
 * a new formula. Paths of fields also need the table they start from, which TablaDeRuta works out.
 * Two text helpers at the end split parameter lists and convert escape sequences.
 */
#include "core/formula/ZCCalculador.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/FormulaNombres.h"
#include "core/formula/RutaFormula.h"

#include <cctype>

namespace {

/// Rewrites a formula with what `cambia` does to each of its names.
template<class Cambia>
bool Renombra(const ZCFormula& formula, const QByteArray& viejo, ZCFormula& nueva, Cambia cambia)
{
    // A first test on the text alone, which spares the walk through formulas that cannot contain
    // the name. The output formula is left untouched on this exit and on the next one.
    if (!FormulaNombres::PuedeNombrar(formula.GetTexto(), viejo))
        return false;
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente())
        cambia(nombres);
    if (!nombres.HaCambiado())
        return false;
    nueva.SetFormula(nombres.GetTexto());
    return true;
}

bool RenombraReferencia(LexicoFormula::Clase clase, const ZCFormula& formula, const ZCIdentificadorRef& vieja,
                        const ZCIdentificadorRef& nueva, ZCFormula& resultado)
{
    // The class is compared as well as the reference, because a constant and a variable may be
    // called the same and just one of them has been renamed.
    return Renombra(formula, vieja.GetID(), resultado, [&](FormulaNombres& nombres) {
        if (nombres.GetClase() == clase && nombres.GetReferencia() == vieja)
            nombres.Cambia(nueva.GetTexto());
    });
}

/// The table where a field's path begins; null for any other name. After "##" the first element leaves the path, and
/// `inicio` says where the rest begins in the name.
const ZCMapObjeto* TablaDeRuta(ZCCalculador& calculador, const FormulaNombres& nombres, QStringList& ruta, int& inicio)
{
    if (nombres.GetClase() == LexicoFormula::campo)
        return calculador.GetMapTabla(ZCIdentificadorPrimario());
    if (nombres.GetClase() != LexicoFormula::campoExtension)
        return nullptr;
    // This shortens the caller's path as well, so its elements line up with the table returned.
    // For the extension "EXT" the rest starts at 4, after the three letters and the separator.
    const QString extension = ruta.takeFirst();
    inicio = extension.size() + 1;
    const ZCIdentificadorPrimario id = LeeIdentificadorFormula(extension);
    // GetMapTabla takes an empty identifier for the evaluator's own table, so an unreadable
    // extension has to be stopped here or its path would be followed in the wrong table.
    return id.IsEmpty() ? nullptr : calculador.GetMapTabla(id);
}

} // namespace

bool ZCCalculador::OnChangeIDVariableGlobal(const ZCFormula* formula, const ZCIdentificadorRef& viejo,
                                            const ZCIdentificadorRef& nuevo, ZCFormula& nueva)
{
    return RenombraReferencia(LexicoFormula::variableGlobal, *formula, viejo, nuevo, nueva);
}

bool ZCCalculador::OnChangeIDConstante(const ZCFormula* formula, const ZCIdentificadorRef& viejo,
                                       const ZCIdentificadorRef& nuevo, ZCFormula& nueva)
{
    return RenombraReferencia(LexicoFormula::constante, *formula, viejo, nuevo, nueva);
}

bool ZCCalculador::OnChangeIDFuncion(const ZCFormula* formula, const ZCIdentificadorRef& viejo,
                                     const ZCIdentificadorRef& nuevo, ZCFormula& nueva)
{
    return RenombraReferencia(LexicoFormula::funcionProceso, *formula, viejo, nuevo, nueva);
}

bool ZCCalculador::OnChangeIDDll(const ZCFormula* formula, const ZCIdentificadorRef& vieja,
                                 const ZCIdentificadorRef& nuevo, ZCFormula& nueva)
{
    return Renombra(*formula, vieja.GetID(), nueva, [&](FormulaNombres& nombres) {
        // The library reference may contain dots itself, so the last one separates it from the
        // function: in "a.b.F" the first three characters are replaced and ".F" stays.
        if (nombres.GetClase() == LexicoFormula::funcionDll && nombres.GetLibreria() == vieja)
            nombres.Cambia(0, nombres.GetNombre().lastIndexOf(QLatin1Char('.')), nuevo.GetTexto());
    });
}

bool ZCCalculador::OnChangeIDFuncionDll(const ZCFormula* formula, const ZCIdentificadorRef& funcion,
                                        const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva)
{
    return Renombra(*formula, funcion.GetID(), nueva, [&](FormulaNombres& nombres) {
        if (nombres.GetClase() != LexicoFormula::funcionDll || nombres.GetReferencia() != funcion)
            return;
        const QString nombre = nombres.GetNombre();
        // The counterpart of the library case: in "a.b.F" the replacement starts at 4 and covers
        // one character, so the library is kept.
        const int inicio = nombre.lastIndexOf(QLatin1Char('.')) + 1;
        nombres.Cambia(inicio, nombre.size() - inicio, nuevo.GetTexto());
    });
}

bool ZCCalculador::OnChangeIDFichaExtension(const ZCFormula* formula, const ZCIdentificadorPrimario& viejo,
                                            const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva)
{
    return Renombra(*formula, viejo.GetID(), nueva, [&](FormulaNombres& nombres) {
        if (nombres.GetClase() != LexicoFormula::campoExtension)
            return;
        // The comparison uses the identifier as read, but the length comes from the extension as
        // written, so the replacement covers exactly the characters in the text.
        const QString extension = nombres.GetRuta().first();
        if (LeeIdentificadorFormula(extension) == viejo)
            nombres.Cambia(0, extension.size(), nuevo.GetTexto());
    });
}

bool ZCCalculador::OnChangeIDVariableLocal(const ZCFormula* formula, const ZCIdentificadorPrimario& viejo,
                                           const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva)
{
    return Renombra(*formula, viejo.GetID(), nueva, [&](FormulaNombres& nombres) {
        if (nombres.GetClase() != LexicoFormula::palabra || nombres.GetVariable() != viejo)
            return;
        // The leading "@" is not part of the identifier. In "@X" the replacement starts at 1,
        // which keeps the sign in the formula.
        const int inicio = nombres.GetNombre().startsWith(QLatin1Char('@')) ? 1 : 0;
        nombres.Cambia(inicio, nombres.GetNombre().size() - inicio, nuevo.GetTexto());
    });
}

bool ZCCalculador::OnChangeIDCampo(const ZCFormula* formula, const ZCIdentificadorRef& campo,
                                   const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva)
{
    // The reference holds the table and the field, parted by the last dot: "a.b.F" gives the table
    // "a.b" and the old field identifier "F".
    const int punto = campo.GetID().lastIndexOf('.');
    const QByteArray refTabla = campo.GetID().left(punto);
    const ZCIdentificadorPrimario viejo(campo.GetID().mid(punto + 1));
    return Renombra(*formula, viejo.GetID(), nueva, [&](FormulaNombres& nombres) {
        QStringList ruta = nombres.GetRuta();
        int inicio = 0;
        const ZCMapObjeto* tabla = TablaDeRuta(*this, nombres, ruta, inicio);
        RecorreRuta(tabla, ruta, [&](int i, const ZCMapObjeto* deTabla, const ZCMapObjeto*) {
            // Fields of other tables can have the same identifier, so the table reached at this
            // step of the path must match too.
            if (LeeIdentificadorFormula(ruta.at(i)) == viejo && deTabla->GetFullID().GetID() == refTabla)
                nombres.Cambia(inicio, ruta.at(i).size(), nuevo.GetTexto());
            // Advances on every step, matched or not, and by the old lengths, since ruta was
            // copied before any change. For "A.BC.D" the elements start at 0, 2 and 5.
            inicio += ruta.at(i).size() + 1;
        });
    });
}

void ZCCalculador::GetMainObjetosFormula(const ZCFormula& formula, QList<const ZCMapObjeto*>& objetos)
{
    // The list starts empty, but an object named twice in the formula is added twice. Names whose
    // object is not found are passed over.
    objetos.clear();
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente()) {
        const ZCMapObjeto* objeto = nullptr;
        switch (nombres.GetClase()) {
        case LexicoFormula::variableGlobal:
            objeto = GetEstibador()->GetObjeto(moVariable, nombres.GetReferencia());
            break;
        case LexicoFormula::constante: objeto = GetEstibador()->GetObjeto(moConstante, nombres.GetReferencia()); break;
        case LexicoFormula::funcionProceso:
            objeto = GetEstibador()->GetObjeto(moFuncion, nombres.GetReferencia());
            break;
        case LexicoFormula::funcionDll: objeto = GetEstibador()->GetObjeto(moDll, nombres.GetLibreria()); break;
        default: break;
        }
        if (objeto)
            objetos.append(objeto);
    }
}

void ZCCalculador::GetCamposFormula(const ZCFormula& formula, QList<const ZCMapObjeto*>& campos)
{
    // Unlike GetMainObjetosFormula, this method and the next add to the list they are given,
    // without clearing it.
    if (!m_pMOTabla)
        return;
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente()) {
        QStringList ruta = nombres.GetRuta();
        int inicio = 0;
        const ZCMapObjeto* tabla = TablaDeRuta(*this, nombres, ruta, inicio);
        // A path contributes the field of each step visited, links included, not just the one at
        // its end.
        RecorreRuta(tabla, ruta, [&campos](int, const ZCMapObjeto*, const ZCMapObjeto* campo) {
            if (campo)
                campos.append(campo);
        });
    }
}

void ZCCalculador::GetVariablesLocalesFormula(const ZCFormula& formula, QList<const ZCMapObjeto*>& variables)
{
    const ZCSubcaja* declaradas = m_pMOMain ? m_pMOMain->GetVariablesLocales() : nullptr;
    if (!declaradas)
        return;
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente()) {
        if (nombres.GetClase() != LexicoFormula::palabra)
            continue;
        // A word that is not declared as a local variable is passed over.
        if (const ZCMapObjeto* variable = declaradas->value(nombres.GetVariable()))
            variables.append(variable);
    }
}

void ZCCalculador::SplitParametrosFormula(const QString& texto, QList<ZCFormula>& formulas)
{
    // Splits at commas outside brackets and literals: f(a,b),"x,y",c gives three formulas.
    formulas.clear();
    int inicio = 0, abiertos = 0;
    for (int i = 0; i < texto.size(); ++i) {
        switch (texto.at(i).unicode()) {
        case '"': {
            const int cierre = LexicoFormula::BuscaCierreLiteral(texto, i);
            // Jumping to the closing quote hides commas and brackets inside the literal. An
            // unclosed literal ends the loop, so the rest of the text becomes the last parameter.
            i = cierre < 0 ? texto.size() : cierre;
            break;
        }
        case '(':
        case '[': ++abiertos; break;
        case ')':
        // Kept at 0 or above, because after a stray closing bracket a negative depth would stop
        // later commas from separating.
        case ']': abiertos = qMax(0, abiertos - 1); break;
        case ',':
            if (abiertos == 0) {
                formulas.append(ZCFormula(texto.mid(inicio, i - inicio)));
                inicio = i + 1;
            }
            break;
        default: break;
        }
    }
    const ZCFormula ultima(texto.mid(inicio));
    // Just the last piece is dropped when empty: "a,,b" gives three formulas with an empty one in
    // the middle, "a," gives one and an empty text none.
    if (!ultima.isEmpty())
        formulas.append(ultima);
}

QString ZCCalculador::ConvierteSecuenciasDeEscape(const QString& texto)
{
    if (!texto.contains(QLatin1Char('\\')))
        return texto;
    QString convertido;
    convertido.reserve(texto.size());
    for (int i = 0; i < texto.size(); ++i) {
        if (texto.at(i) != QLatin1Char('\\')) {
            convertido += texto.at(i);
            continue;
        }
        // Steps to the character after the backslash; a lone backslash at the end of the text is
        // dropped.
        if (++i == texto.size())
            break;
        switch (texto.at(i).unicode()) {
        case 'a': convertido += QLatin1Char('\a'); break;
        case 'b': convertido += QLatin1Char('\b'); break;
        // Lets a literal contain a double quote without writing the character that would close it.
        case 'c': convertido += QLatin1Char('"'); break;
        case 'f': convertido += QLatin1Char('\f'); break;
        case 'n': convertido += QLatin1Char('\n'); break;
        case 'r': convertido += QLatin1Char('\r'); break;
        case 't': convertido += QLatin1Char('\t'); break;
        case 'v': convertido += QLatin1Char('\v'); break;
        case 'x': {
            // Exactly four hexadecimal digits are expected: \x0041 gives "A". With fewer
            // characters left, or with others among them, the result is the null character, and
            // the characters taken, up to four, are consumed all the same.
            const QString cifras = texto.mid(i + 1, 4);
            bool hexadecimal = cifras.size() == 4;
            for (const QChar c : cifras)
                hexadecimal = hexadecimal && c.unicode() < 128 && std::isxdigit(c.unicode());
            convertido += QChar(hexadecimal ? cifras.toUShort(nullptr, 16) : ushort(0));
            i += cifras.size();
            break;
        }
        // Any other character stands for itself, so two backslashes give one.
        default: convertido += texto.at(i); break;
        }
    }
    return convertido;
}
