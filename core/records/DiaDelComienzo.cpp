#include "core/records/DiaDelComienzo.h"

#include "core/formula/ResultadoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"

#include <QScopeGuard>

/// An hour is meant to be that at which the record was begun.
static bool CambiaCadaDia(const ZCMapObjeto* tabla, const ZCDisenoTabla::Campo& campo)
{
    const QString lee = BuscaLecturaAjena(tabla, campo.contenidoInicial.GetCompilada(), LecturaAjena::reloj).nombre;
    return !lee.isEmpty() && lee != QLatin1String("random()") &&
           (lee != QLatin1String("now()") || campo.tipo == tcFecha);
}

void DiaDelComienzo::Anota(ZCFicha& ficha)
{
    m_campos.clear();
    const ZCRegistro& registro = *ficha.GetRegistro();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos() && !registro.GetDir(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (campo.contenidoInicial.isEmpty() || campo.EsObjeto() || !CambiaCadaDia(ficha.GetTabla(), campo))
            continue;
        // Whoever has begun it may have given another day.
        ZCRegistro inicial(registro);
        inicial.SetCampo(i, ficha.GetCalculador()->Calcular(campo.contenidoInicial));
        if (inicial == registro)
            m_campos.append(i);
    }
}

void DiaDelComienzo::EmpiezaHoy(ZCFicha& ficha) const
{
    const ZCRegistro antes(*ficha.GetRegistro());
    const Lectura lectura;
    bool hecho = false;
    const auto acaba = qScopeGuard([&] {
        if (!hecho || !lectura.Completa())
            *ficha.GetRegistro() = antes;
    });
    for (const int i : m_campos)
        ficha.SetCampo(i, ficha.GetCalculador()->Calcular(antes.GetDiseno().GetCampo(i).contenidoInicial));
    hecho = true;
}
