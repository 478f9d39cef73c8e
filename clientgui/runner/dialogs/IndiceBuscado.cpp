#include "clientgui/runner/dialogs/IndiceBuscado.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/Claves.h"
#include "core/records/ZCFicha.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/store/ZCMapEstibador.h"

IndiceBuscado::IndiceBuscado(const ZCMapObjeto* objeto, const ZCMapObjeto* tabla) : m_tabla(tabla)
{
    m_indice = objeto;
    if (objeto->GetTipo() == moIndiceLocalizador) {
        m_localizador = objeto;
        m_resolucion = GetFormulasDeResolucionIndiceLocalizador(objeto);
        m_indice = GetComplejidadIndiceIndiceLocalizador(objeto) == griComplejo
                       ? GetEstibador()->GetObjeto(moIndiceComplejo, GetIndiceComplejoIndiceLocalizador(objeto))
                       : tabla->GetObjeto(moIndice, GetIndiceIndiceLocalizador(objeto));
    }
    if (!m_indice)
        return;
    m_complejo = m_indice->GetTipo() == moIndiceComplejo;
    m_diseno = m_complejo ? ZCDisenoIndice::DeComplejo(m_indice)
                          : *ZCDisenoTabla::De(tabla)->BuscaIndice(m_indice->GetIdentificador());
}

const ZCMapObjeto* IndiceBuscado::GetFormulario() const
{
    return m_localizador ? GetEstibador()->GetObjeto(moFormulario, GetFormularioIndiceLocalizador(m_localizador))
                         : nullptr;
}

// Values

QList<ZCDato> IndiceBuscado::Fijas(ZCProcesador& calcula) const
{
    QList<ZCDato> valores;
    for (int j = 0; j < m_diseno.PartesParaBuscar(); ++j) {
        const ZCFormula formula = m_resolucion.value(m_diseno.ParteParaBuscar(j));
        if (formula.isEmpty())
            break;
        valores.append(CalculaOFalla(calcula, formula, m_localizador));
    }
    return valores;
}

bool IndiceBuscado::LeeParte(ZCProcesadorFicha& ficha, int j, ZCDato& valor) const
{
    const ZCDisenoParte& parte = m_diseno.partes.at(m_diseno.ParteParaBuscar(j));
    ZCFicha& suya = *ficha.GetFicha();
    if (!parte.formula.isEmpty())
        valor = CalculaOFalla(ficha, parte.formula, m_indice);
    else if (parte.campo >= 0 && !m_complejo)
        suya.GetCampo(parte.campo, valor);
    else
        suya.GetCampo(parte.ruta, valor);
    return !valor.IsEmpty();
}

void IndiceBuscado::PonFijas(ZCProcesador& calcula, ZCProcesadorFicha& ficha) const
{
    const QList<ZCDato> fijas = Fijas(calcula);
    for (int j = 0; j < fijas.size() && !m_complejo; ++j) {
        const int campo = m_diseno.partes.at(m_diseno.ParteParaBuscar(j)).campo;
        if (campo >= 0)
            ficha.GetFicha()->SetCampo(campo, fijas.at(j));
    }
}

// Keys

QByteArray IndiceBuscado::Comienzo(ZCProcesador& calcula) const
{
    QByteArray clave;
    CalcularBufferClave(m_diseno, Fijas(calcula), clave, modoBusParte);
    return clave;
}

QList<ZCDato> IndiceBuscado::Valores(ZCProcesador& calcula, const QString& tecleado) const
{
    QList<ZCDato> valores = Fijas(calcula);
    // With all parts fixed the text takes the place of the last one.
    if (!valores.isEmpty() && valores.size() == m_diseno.PartesParaBuscar())
        valores.removeLast();
    valores.append(ZCDato(tecleado));
    return valores;
}

QList<ZCDato> IndiceBuscado::Valores(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const
{
    QList<ZCDato> valores = Fijas(calcula);
    ZCDato valor;
    while (valores.size() < m_diseno.PartesParaBuscar() && LeeParte(tecleado, valores.size(), valor))
        valores.append(valor);
    return valores;
}

QString IndiceBuscado::Palabras(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const
{
    QStringList textos;
    for (const ZCDato& valor : Fijas(calcula))
        textos.append(valor.GetTexto());
    ZCDato valor;
    for (int j = textos.size(); j < m_diseno.PartesParaBuscar(); ++j) {
        if (LeeParte(tecleado, j, valor))
            textos.append(valor.GetTexto());
    }
    return textos.join(QLatin1Char(' '));
}

// Searches

bool IndiceBuscado::Lista(ZCMainSucursalRunData& datos, const QByteArray& comienzo, ZCTabladir& lista) const
{
    return m_complejo ? datos.BusTdParteIC(m_indice->GetFullID(), comienzo, lista)
                      : datos.BusTdParte(m_tabla->GetIdentificador(), m_diseno.id, comienzo, lista);
}

bool IndiceBuscado::ListaPalabras(ZCMainSucursalRunData& datos, const QString& palabras, ZCTabladir& lista) const
{
    const ZCIdentificadorRef ref = m_indice->GetFullID();
    const ZCIdentificadorPrimario& tabla = m_tabla->GetIdentificador();
    if (m_diseno.tipo == tiPalabras)
        return m_complejo ? datos.BusTdPalabrasIC(ref, palabras, true, lista)
                          : datos.BusTdPalabras(tabla, m_diseno.id, palabras, true, lista);
    return m_complejo ? datos.BusTdTrozosPalabrasIC(ref, palabras, lista)
                      : datos.BusTdTrozosPalabras(tabla, m_diseno.id, palabras, lista);
}

zdir IndiceBuscado::Busca(ZCMainSucursalRunData& datos, const QList<ZCDato>& valores) const
{
    QByteArray clave;
    CalcularBufferClave(m_diseno, valores, clave, modoBusDesde);
    if (m_complejo)
        return datos.BusKeyCualIC(clIgualOMayor, m_indice->GetFullID(), clave, nullptr);
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    return ficha.BuscaLeeEntera(m_diseno.id, valores, true)
               ? ficha.GetDir()
               : datos.BusKeyCual(clIgualOMayor, m_tabla->GetIdentificador(), m_diseno.id, clave);
}
