/*
 * Computes the index keys of a record, from its present bytes or from those it was read with, and
 * answers questions about single key parts and conditions. CalculaClaves gets the parts through a
 * small reader over one record; for the old bytes that record is a temporary copy. The keys land
 * in arrays that the record keeps by index, so a caller computes first and fetches the array
 * afterwards, and the next computation for that index overwrites it.
 */
#include "core/records/ZCRegistro.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/records/Claves.h"
#include "core/records/ValorCampo.h"

#include <algorithm>
#include <functional>

namespace {

// Formulas come in as a function because Calcula is private to ZCRegistro. The record is held by
// reference and must outlive the reader.
class LectorRegistro : public ZCLectorClaves
{
public:
    LectorRegistro(const ZCRegistro& registro, std::function<ZCDato(const ZCFormula&)> calcula)
        : m_registro(registro), m_calcula(std::move(calcula))
    {
    }

    // Does not read past the field: with n = 8 and a field of 5 bytes it copies 5, and the last 3
    // of `destino` stay as they were.
    void LeeBytes(const ZCDisenoParte& parte, char* destino, int n) override
    {
        const ZCDisenoTabla::Campo& campo = m_registro.GetDiseno().GetCampo(parte.campo);
        std::copy_n(m_registro.GetBytes(parte.campo, campo), std::min(n, campo.longitud), destino);
    }
    ZCDato LeeValor(const ZCDisenoParte& parte) override
    {
        if (!parte.formula.isEmpty())
            return m_calcula(parte.formula);
        if (parte.objeto)
            return LeeTexto(parte);
        return m_registro.GetCampo(parte.campo);
    }
    QString LeeTexto(const ZCDisenoParte& parte) override
    {
        QString texto;
        if (!parte.objeto) {
            m_registro.GetCampo(parte.campo, texto);
            return texto;
        }
        // Content that is not loaded gives an empty text here, so it has to be loaded before the
        // keys are computed.
        const ZCCampoObjeto* objeto = m_registro.GetCampoObjeto(m_registro.GetDiseno().GetCampo(parte.campo).id);
        if (objeto && objeto->EsTexto())
            objeto->GetTextoPlano(texto);
        return texto;
    }

private:
    const ZCRegistro& m_registro;
    std::function<ZCDato(const ZCFormula&)> m_calcula;
};

} // namespace

ZCRegistro ZCRegistro::Viejo() const
{
    ZCRegistro viejo(m_diseno);
    viejo.m_dir = m_dir;
    // Shared, so that reading the old bytes counts as use of the fields as well.
    viejo.m_usados = m_usados;
    viejo.SetBuffer(m_viejo);
    return viejo;
}

int ZCRegistro::Computa(int k, bool viejas)
{
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    if (!indice)
        return 0;
    ZCKeydirArray& claves = viejas ? *GetVieKeydirArray(k) : *GetKeydirArray(k);
    // Takes the record as a parameter so that the temporary from Viejo() lives until its keys are
    // computed. They go into the array of this record, not into one of the copy.
    const auto calcula = [&claves, indice](const ZCRegistro& registro) {
        LectorRegistro lector(registro, [&registro](const ZCFormula& formula) { return registro.Calcula(formula); });
        CalculaClaves(*indice, lector, registro.m_dir, claves);
    };
    if (viejas)
        calcula(Viejo());
    else
        calcula(*this);
    return int(claves.count());
}

int ZCRegistro::CalcularClaves(int k) { return Computa(k, false); }
int ZCRegistro::CalcularVieClaves(int k) { return Computa(k, true); }

ZCKeydirArray* ZCRegistro::GetKeydirArray(int k)
{
    // While the layout stays the same, later calls do not change the size, and arrays handed out
    // before stay where they are.
    m_claves.resize(size_t(m_diseno->NumeroIndices()));
    return m_diseno->BuscaIndice(k) ? &m_claves[size_t(k)] : nullptr;
}

ZCKeydirArray* ZCRegistro::GetVieKeydirArray(int k)
{
    m_clavesViejas.resize(size_t(m_diseno->NumeroIndices()));
    return m_diseno->BuscaIndice(k) ? &m_clavesViejas[size_t(k)] : nullptr;
}

// With old keys A and B and new keys B and C, A and C are left: it answers true, with 1 in both
// counts. The arrays then hold these differences and no longer the complete keys.
bool ZCRegistro::CalcularModClaves(int k, int* viejas, int* nuevas)
{
    CalcularVieClaves(k);
    CalcularClaves(k);
    ZCKeydirArray* antes = GetVieKeydirArray(k);
    ZCKeydirArray* ahora = GetKeydirArray(k);
    if (antes)
        ZCKeydirArray::QuitaComunes(*antes, *ahora);
    const int n = antes ? int(antes->count()) : 0;
    const int m = ahora ? int(ahora->count()) : 0;
    if (viejas)
        *viejas = n;
    if (nuevas)
        *nuevas = m;
    return n || m;
}

bool ZCRegistro::HayCondicionParaIndexar(int k) const
{
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    return indice && !indice->condicion.isEmpty();
}

bool ZCRegistro::CumpleCondicionParaIndexar(int k, bool viejo) const
{
    if (!HayCondicionParaIndexar(k))
        return true;
    const ZCFormula& condicion = m_diseno->BuscaIndice(k)->condicion;
    // A result of zero means that the condition is not met.
    return !(viejo ? Viejo().Calcula(condicion) : Calcula(condicion)).GetValor().IsZero();
}

int ZCRegistro::GetKeylenIndice(int k) const
{
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    return indice ? indice->longitud : 0;
}

void ZCRegistro::GetCampoParte(int k, int p, ZCDato& valor) const
{
    valor.Reset();
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    if (!indice || p < 0 || p >= indice->partes.size())
        return;
    const ZCDisenoParte& parte = indice->partes.at(p);
    if (parte.formula.isEmpty())
        GetCampo(parte.campo, valor);
    else
        valor = Calcula(parte.formula);
}

void ZCRegistro::GetCampoParte(int k, int p, QString& valor) const
{
    ZCDato dato;
    GetCampoParte(k, p, dato);
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    // A field is read as text directly, so that it gets the decimals of that field; the value of a
    // formula has no field to take them from.
    if (indice && p >= 0 && p < indice->partes.size() && indice->partes.at(p).formula.isEmpty())
        GetCampo(indice->partes.at(p).campo, valor);
    else
        valor = TextoDeValor(dato);
}

bool ZCRegistro::IsEmptyCampoParte(int k, int p) const
{
    const ZCDisenoIndice* indice = m_diseno->BuscaIndice(k);
    if (!indice || p < 0 || p >= indice->partes.size())
        return true;
    const ZCDisenoParte& parte = indice->partes.at(p);
    return parte.formula.isEmpty() ? IsEmpty(parte.campo) : Calcula(parte.formula).IsEmpty();
}
