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
};

/// A stored field cuts what is left over, which people have not seen in a number that was computed for them.
int GetDecimalesDe(const ZCMapObjeto* nuevo, const ZCMapObjeto* viejo)
{
    if (viejo && GetTipoCampo(viejo) != tcFormulaNumerica)
        return -1;
    const int suyos = viejo ? GetDecimalesCampo(viejo) : 0;
    if (GetTipoCampo(nuevo) == tcNumerico)
        return std::max(suyos, GetDecimalesCampo(nuevo));
    return suyos ? suyos : -1;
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

/// What the maker has said of a field that no record has yet, nor has had before it went. One that was computed is none
/// of these, nor a link that has led to another table, unless he says so only now.
Origen GetTraspaso(const ZCMapObjeto* campo, const ZCRelevo::Tabla& tabla, const VersionSiguiente& version)
{
    Origen origen;
    QString viejo;
    const ZCFormula* formula = nullptr;
    const QString nombre = campo->GetIdentificador().GetTexto();
    const ZCMapObjeto* antes = ZCRelevo::BuscaCampo(tabla.vieja, campo->GetMarca());
    if ((antes && (EsCampoFormula(GetTipoCampo(antes)) ||
                   GetTraspasoDeCampo(tabla.vieja, antes->GetIdentificador(), viejo, &formula))) ||
        !GetTraspasoDeCampo(tabla.nueva, campo->GetIdentificador(), viejo, &formula) ||
        tabla.conservados.values().contains(nombre) ||
        std::any_of(tabla.disenoAhora.cbegin(), tabla.disenoAhora.cend(),
                    [&nombre](const CampoGuardado& guardado) { return guardado.nombre == nombre; }))
        return origen;
    origen.nombre = nombre;
    if (formula) {
        origen.formula = GetFormulaDeAntes(*formula, tabla.vieja, version, origen.falta);
        return origen;
    }
    // Its maker has typed it: the identifier, or the name that he sees.
    const QString escrito = viejo.trimmed();
    if (escrito.isEmpty()) // as the names of many fields are
        return {};
    const ZCMapObjeto* suyo = tabla.vieja->GetObjeto(moCampo, ZCIdentificadorPrimario(escrito.toUpper()));
    for (int i = 0; i < ::NumeroCampos(tabla.vieja) && origen.campo < 0; ++i) {
        const ZCMapObjeto* otro = ::GetCampo(tabla.vieja, i);
        const bool esEl = suyo ? otro == suyo : !otro->GetNombre().compare(escrito, Qt::CaseInsensitive);
        if (esEl && GetTipoCampo(otro) != tcObjeto)
            origen.campo = i;
    }
    if (origen.campo < 0)
        origen.falta = escrito;
    return origen;
}

} // namespace

CalculadosRelevados::CalculadosRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    QSet<const ZCMapObjeto*> totales; // these begin with what records add
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
        for (const Sumando& sumando : tabla.nueva ? version.GetSumandos(tabla.nueva) : QVector<Sumando>())
            totales.insert(sumando.total);
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        // What lies beside the record, and a key that others work out, is not written so.
        const auto seEscribe = [&totales](const ZCMapObjeto* campo) {
            return GetLongitudCampo(campo) && GetTipoCampo(campo) != tcObjeto &&
                   GetTipoCampoPuntero(campo) != cpIndirectoReal && !totales.contains(campo);
        };
        QVector<Origen> campos;
        for (int i = 0; i < ::NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.vieja, i);
            const ZCMapObjeto* ahora = EsCampoFormula(GetTipoCampo(campo)) ? version.GetSucesor(campo) : nullptr;
            if (ahora && seEscribe(ahora))
                campos.append({ahora->GetIdentificador().GetTexto(), i, {}, {}, GetDecimalesDe(ahora, campo)});
        }
        for (int i = 0; i < ::NumeroCampos(tabla.nueva); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.nueva, i);
            Origen origen = seEscribe(campo) ? GetTraspaso(campo, tabla, version) : Origen();
            origen.decimales =
                GetDecimalesDe(campo, origen.campo < 0 ? nullptr : ::GetCampo(tabla.vieja, origen.campo));
            if (!origen.falta.isEmpty())
                m_vacios[tabla.id].insert(origen.nombre, origen.falta);
            else if (!origen.nombre.isEmpty())
                campos.append(origen);
        }
        for (const Origen& origen : qAsConst(campos))
            if (origen.campo >= 0)
                m_origenes[tabla.id].insert(origen.nombre,
                                            ::GetCampo(tabla.vieja, origen.campo)->GetIdentificador().GetTexto());
        if (campos.isEmpty())
            continue;
        ZCServerFicha ficha(acceso, tabla.vieja);
        auto& valores = m_valores[tabla.id];
        acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(ficha, n, bytes);
            for (const Origen& origen : qAsConst(campos)) {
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
