#include "core/process/Importacion.h"

#include "core/process/ZCProcesador.h"
#include "core/records/Parecido.h"
#include "core/records/ZCFicha.h"

thread_local Importacion::Cuentas Importacion::cuentas;
thread_local int Importacion::enMarcha = 0;

Importacion::Importacion(bool llamada)
    : m_llamada(llamada && enMarcha), m_fuera(cuentas), m_alEmpezar(m_llamada ? cuentas : Cuentas())
{
    ++enMarcha;
    Empieza();
}

Importacion::~Importacion()
{
    --enMarcha;
    if (!m_llamada)
        cuentas = m_fuera;
}

void Importacion::Empieza() { cuentas = m_alEmpezar; }

Importacion::Lectura::Lectura() { ++cuentas.leyendo; }
Importacion::Lectura::~Lectura() { --cuentas.leyendo; }

void Importacion::AnotaTexto(ZCFicha& ficha, int i, const ZCDato& dado)
{
    const ZCDisenoTabla::Campo* campo = cuentas.leyendo ? ficha.GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo || !EsCampoAlfabetico(campo->tipo))
        return;
    const QString texto = dado.GetTexto();
    if (texto.contains(QChar::ReplacementCharacter))
        ++cuentas.ilegibles;
    QString guardado;
    ficha.GetRegistro()->GetCampo(i, guardado);
    if (Parecido(guardado, texto, campo->tipo) == parecidoComienzo)
        ++cuentas.cortados;
}

void Importacion::AnotaRechazada(ZCProcesador& procesador, ZCFicha& ficha)
{
    if (!cuentas.leyendo)
        return;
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
    if (cuentas.ilegibles)
        partes.append(ZCProcesador::tr("Textos con letras que no se han podido leer: %1").arg(cuentas.ilegibles));
    return partes.join(QLatin1Char('\n'));
}
