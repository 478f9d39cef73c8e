#include "core/formula/ZCCalculador.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/FormulaNombres.h"

#include <cctype>

namespace {

/// Rewrites a formula with what `cambia` does to each of its names.
template<class Cambia>
bool Renombra(const ZCFormula& formula, const QByteArray& viejo, ZCFormula& nueva, Cambia cambia)
{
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
    return Renombra(formula, vieja.GetID(), resultado, [&](FormulaNombres& nombres) {
        if (nombres.GetClase() == clase && nombres.GetReferencia() == vieja)
            nombres.Cambia(nueva.GetTexto());
    });
}

}  // namespace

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
        const int inicio = nombres.GetNombre().startsWith(QLatin1Char('@')) ? 1 : 0;
        nombres.Cambia(inicio, nombres.GetNombre().size() - inicio, nuevo.GetTexto());
    });
}

bool ZCCalculador::OnChangeIDCampo(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorPrimario&, ZCFormula&) { return false; }

void ZCCalculador::GetMainObjetosFormula(const ZCFormula&, QList<const ZCMapObjeto*>& objetos) { objetos.clear(); }
void ZCCalculador::GetCamposFormula(const ZCFormula&, QList<const ZCMapObjeto*>&) {}
void ZCCalculador::GetVariablesLocalesFormula(const ZCFormula&, QList<const ZCMapObjeto*>&) {}

void ZCCalculador::SplitParametrosFormula(const QString& texto, QList<ZCFormula>& formulas)
{
    formulas.clear();
    int inicio = 0, abiertos = 0;
    for (int i = 0; i < texto.size(); ++i) {
        switch (texto.at(i).unicode()) {
        case '"': {
            const int cierre = LexicoFormula::BuscaCierreLiteral(texto, i);
            i = cierre < 0 ? texto.size() : cierre;
            break;
        }
        case '(':
        case '[': ++abiertos; break;
        case ')':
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
        if (++i == texto.size())
            break;
        switch (texto.at(i).unicode()) {
        case 'a': convertido += QLatin1Char('\a'); break;
        case 'b': convertido += QLatin1Char('\b'); break;
        case 'c': convertido += QLatin1Char('"'); break;
        case 'f': convertido += QLatin1Char('\f'); break;
        case 'n': convertido += QLatin1Char('\n'); break;
        case 'r': convertido += QLatin1Char('\r'); break;
        case 't': convertido += QLatin1Char('\t'); break;
        case 'v': convertido += QLatin1Char('\v'); break;
        case 'x': {
            const QString cifras = texto.mid(i + 1, 4);
            bool hexadecimal = cifras.size() == 4;
            for (const QChar c : cifras)
                hexadecimal = hexadecimal && c.unicode() < 128 && std::isxdigit(c.unicode());
            convertido += QChar(hexadecimal ? cifras.toUShort(nullptr, 16) : ushort(0));
            i += cifras.size();
            break;
        }
        default: convertido += texto.at(i); break;
        }
    }
    return convertido;
}
