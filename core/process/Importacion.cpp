/*
 * Counts, on each thread, what texts from outside lose when they are written into records, and
 * which records are refused, until GetPerdidas puts it into words. A run links itself into the
 * chain at enMarcha; one that is called goes on with the counts of its caller, another starts from
 * zero and at its end gives back the counts it found. Writing has to go through Escribe while a
 * DeFuera lives, or nothing is counted.
 */
#include "core/process/Importacion.h"

#include "core/process/ZCProcesador.h"
#include "core/records/Parecido.h"
#include "core/records/ZCFicha.h"
#include "core/values/Textos.h"

constexpr int letrasNombradas = 30;

thread_local Importacion::Cuentas Importacion::cuentas;
thread_local Importacion* Importacion::enMarcha = nullptr;

Importacion::Importacion(bool llamada)
    : m_alrededor(enMarcha), m_llamada(llamada && enMarcha), m_fuera(cuentas),
      m_alEmpezar(m_llamada ? cuentas : Cuentas())
{
    enMarcha = this;
    Empieza();
}

Importacion::~Importacion()
{
    enMarcha = m_alrededor;
    // What a called run has counted stays for its caller.
    if (!m_llamada)
        cuentas = m_fuera;
}

void Importacion::Empieza() { cuentas = m_alEmpezar; }

void Importacion::AnotaGuardado()
{
    // Goes out to the first run that nobody has called, since these runs share the counts: a later
    // Empieza of any of them starts from here.
    for (Importacion* una = enMarcha; una; una = una->m_llamada ? una->m_alrededor : nullptr)
        una->m_alEmpezar = cuentas;
}

Importacion::DeFuera::DeFuera() { ++cuentas.leyendo; }
Importacion::DeFuera::~DeFuera() { --cuentas.leyendo; }

void Importacion::Escribe(ZCFicha& ficha, int i, ZCDato valor, const std::function<void(const ZCDato&)>& escribe)
{
    const ZCDisenoTabla::Campo* campo = cuentas.leyendo ? ficha.GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo || !EsCampoAlfabetico(campo->tipo)) {
        escribe(valor);
        return;
    }
    const EMITipoCampo tipo = campo->tipo;
    QString texto = valor.GetTexto();
    const auto admite = LetrasDelAlfabeto(tipo);
    IgualaLetras(texto, admite);
    if (valor.GetTipo() == ZCDato::Texto)
        valor = texto;
    escribe(valor);

    if (texto.contains(QChar::ReplacementCharacter))
        ++cuentas.ilegibles;
    bool faltan = false;
    for (const QChar c : qAsConst(texto)) {
        if (!admite || admite(c) || c == QChar::ReplacementCharacter)
            continue;
        faltan = true;
        if (!cuentas.letras.contains(c) && cuentas.letras.size() < letrasNombradas)
            cuentas.letras += c;
    }
    // A text counts once, however many letters it lacks.
    cuentas.sinLetras += faltan;
    // Read back after writing, for only the field knows what it has kept of the text.
    QString guardado;
    ficha.GetRegistro()->GetCampo(i, guardado);
    if (Parecido(guardado, texto, tipo) == parecidoComienzo)
        ++cuentas.cortados;
}

void Importacion::AnotaRechazada(ZCProcesador& procesador, ZCFicha& ficha)
{
    if (!cuentas.leyendo)
        return;
    // Only the first refusal asks for its reason; the later ones just count.
    if (!cuentas.rechazadas++)
        cuentas.motivo = procesador.GetMotivoRechazo(ficha);
}

QString Importacion::GetPerdidas() const
{
    QStringList partes;
    if (m_llamada)
        return {};
    if (cuentas.rechazadas)
        partes.append(ZCProcesador::tr("Fichas que no se han guardado: %1. La primera: %2")
                          .arg(QString::number(cuentas.rechazadas), cuentas.motivo));
    if (cuentas.cortados)
        partes.append(
            ZCProcesador::tr("Textos que no cabían en su campo, y han perdido el final: %1").arg(cuentas.cortados));
    if (cuentas.sinLetras)
        partes.append(ZCProcesador::tr("Textos con letras que no caben en su campo, y han quedado en blanco: %1 (%2)")
                          .arg(QString::number(cuentas.sinLetras), cuentas.letras.simplified()));
    if (cuentas.ilegibles)
        partes.append(ZCProcesador::tr("Textos con letras que no se han podido leer: %1").arg(cuentas.ilegibles));
    return partes.join(QLatin1Char('\n'));
}
