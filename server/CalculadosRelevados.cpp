#include "server/CalculadosRelevados.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/FormulaNombres.h"
#include "core/formula/NumerosFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/process/ZCDatosProceso.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"

namespace {

/// Where a field of the next version has its first value from, in records of the installed one.
struct Origen
{
    QString nombre; ///< of the field
    int campo = -1; ///< or else a formula
    ZCFormula formula;
    QString falta;      ///< what the installed version does not have, or cannot give
    int decimales = -1; ///< of its numbers, as people see them; below 0 they have all
    zdir desde = 0;     ///< the first record that begins so: to those before it the field comes back with what it held
};

/// A stored field cuts what is left over, which people have not seen in a number that was computed for them. What a
/// formula gives, without a `viejo`, has its cents, so that their loss can be told.
int GetDecimalesDe(const ZCMapObjeto* nuevo, const ZCMapObjeto* viejo)
{
    constexpr int centimos = 2;
    if (viejo && GetTipoCampo(viejo) != tcFormulaNumerica)
        return -1;
    const int suyos = viejo ? GetDecimalesCampo(viejo) : centimos;
    if (GetTipoCampo(nuevo) == tcNumerico)
        return std::max(suyos, GetDecimalesCampo(nuevo));
    return viejo && suyos ? suyos : -1;
}

/// What a name of the next version means in the installed one: the field that it was, or one that goes. Null when it is
/// new.
const ZCMapObjeto* GetCampoDeAntes(const ZCMapObjeto* vieja, const QString& nombre, const VersionSiguiente& version)
{
    const ZCIdentificadorPrimario id = LeeIdentificadorFormula(nombre);
    const ZCMapObjeto* nueva = version.GetSucesor(vieja);
    const ZCMapObjeto* ahora = nueva ? nueva->GetObjeto(moCampo, id) : nullptr;
    for (const ZCMapObjeto* campo : GetSubObjetos(vieja, moCampo))
        if (ahora && version.GetSucesor(campo) == ahora)
            return campo;
    if (const ZCMapObjeto* suyo = ahora ? ZCRelevo::BuscaCampo(vieja, ahora->GetMarca()) : nullptr)
        return suyo; // which begins anew, under another name perhaps
    const ZCMapObjeto* tocayo = vieja->GetObjeto(moCampo, id);
    return ahora && tocayo && version.GetSucesor(tocayo) ? nullptr : tocayo;
}

/// The formula with the names of the installed version, or `falta`: what that does not have.
ZCFormula GetFormulaDeAntes(const ZCFormula& formula, const ZCMapObjeto* vieja, const VersionSiguiente& version,
                            QString& falta)
{
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente()) {
        const ZCMapObjeto* tabla = nombres.GetClase() == LexicoFormula::campo ? vieja : nullptr;
        int inicio = 0;
        for (const QString& nombre : nombres.GetRuta()) {
            if (!tabla) // behind a link to a fixed list
                break;
            const ZCMapObjeto* campo = GetCampoDeAntes(tabla, nombre, version);
            if (!campo) {
                falta = nombres.GetNombre();
                return {};
            }
            nombres.Cambia(inicio, nombre.size(), campo->GetIdentificador().GetTexto());
            inicio += nombre.size() + 1;
            tabla = GetMapTablaEnlazada(campo);
        }
    }
    return ZCFormula(nombres.GetTexto());
}

/// What the maker has said of a field, where that counts.
Origen GetTraspaso(const ZCMapObjeto* campo, const ZCRelevo::Tabla& tabla, const VersionSiguiente& version)
{
    Origen origen;
    QString viejo;
    const ZCFormula* formula = nullptr;
    const QString nombre = campo->GetIdentificador().GetTexto();
    if (!tabla.estrenan.contains(nombre) ||
        !GetTraspasoDeCampo(tabla.nueva, campo->GetIdentificador(), viejo, &formula))
        return origen;
    origen.nombre = nombre;
    if (formula) {
        origen.formula = GetFormulaDeAntes(*formula, tabla.vieja, version, origen.falta);
        return origen;
    }
    const ZCMapObjeto* suyo = ZCRelevo::BuscaCampoEscrito(tabla.vieja, viejo);
    if (suyo && GetTipoCampo(suyo) != tcObjeto)
        origen.campo = tabla.vieja->LocalizaIdObjeto(moCampo, suyo->GetIdentificador());
    else
        origen.falta = viejo.trimmed();
    return origen;
}

} // namespace

CalculadosRelevados::CalculadosRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        QVector<Origen> campos;
        for (int i = 0; i < ::NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.vieja, i);
            const ZCMapObjeto* ahora = EsCampoFormula(GetTipoCampo(campo)) ? version.GetSucesor(campo) : nullptr;
            if (ahora && relevo.SeEscribe(ahora))
                campos.append({ahora->GetIdentificador().GetTexto(), i, {}, {}, GetDecimalesDe(ahora, campo)});
        }
        for (int i = 0; i < ::NumeroCampos(tabla.nueva); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.nueva, i);
            Origen origen = GetTraspaso(campo, tabla, version);
            origen.decimales =
                GetDecimalesDe(campo, origen.campo < 0 ? nullptr : ::GetCampo(tabla.vieja, origen.campo));
            const ZCRelevo::Estreno estreno = tabla.estrenan.value(campo->GetIdentificador().GetTexto());
            const QString conservado = estreno.antes ? QString() : tabla.conservados.key(origen.nombre);
            if (!conservado.isEmpty())
                origen.desde = GetPrimeraSinCampo(acceso.GetConexion(), tabla.id, conservado);
            if (!origen.falta.isEmpty() && !origen.desde)
                m_vacios[tabla.id].insert(origen.nombre, origen.falta);
            else if (!origen.nombre.isEmpty() && origen.falta.isEmpty())
                campos.append(origen);
            if (estreno.antes && EsCampoFormula(GetTipoCampo(estreno.antes)))
                campos.append({estreno.aparte,
                               tabla.vieja->LocalizaIdObjeto(moCampo, estreno.antes->GetIdentificador()),
                               {},
                               {},
                               GetDecimalesDe(campo, estreno.antes)});
        }
        for (const Origen& origen : qAsConst(campos))
            if (origen.campo >= 0 && !origen.desde)
                m_origenes[tabla.id].insert(origen.nombre,
                                            ::GetCampo(tabla.vieja, origen.campo)->GetIdentificador().GetTexto());
        if (campos.isEmpty())
            continue;
        ZCServerFicha ficha(acceso, tabla.vieja);
        auto& valores = m_valores[tabla.id];
        acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(ficha, n, bytes);
            for (const Origen& origen : qAsConst(campos)) {
                if (n < origen.desde)
                    continue;
                ZCDato& valor = valores[n][origen.nombre];
                if (origen.campo < 0)
                    valor = ficha.GetCalculador()->Calcular(origen.formula);
                else
                    ficha.GetCampo(origen.campo, valor);
                if (valor.GetNumero())
                    valor = origen.decimales >= 0 ? Redondea(*valor.GetNumero(), origen.decimales)
                                                  : SinCerosFinales(*valor.GetNumero()); // as a text would keep them
                else if (valor.GetTipo() == ZCDato::Tiempo && !valor.GetTiempo().toTime_t())
                    valor.ResetTo(ZCDato::Tiempo); // an empty one reads as 1970
            }
        });
    }
}
