/*
 * Remembers which fields of a new record were filled from the clock, and computes them again
 * later. Anota must come first, as EmpiezaHoy goes by its list.
 */
#include "core/records/DiaDelComienzo.h"

#include "core/formula/ResultadoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"

#include <QScopeGuard>

void DiaDelComienzo::Anota(const ZCFicha& ficha)
{
    m_campos.clear();
    const ZCRegistro& registro = *ficha.GetRegistro();
    // A record that already has a number gets an empty list.
    for (int i = 0; i < registro.GetDiseno().NumeroCampos() && !registro.GetDir(); ++i) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        const QString lee =
            ficha.TieneContenidoInicial(i) && !campo.EsObjeto()
                ? BuscaLecturaAjena(ficha.GetTabla(), campo.contenidoInicial.GetCompilada(), LecturaAjena::reloj).nombre
                : QString();
        if (!lee.isEmpty() && lee != QLatin1String("random()"))
            m_campos.append(i);
    }
}

void DiaDelComienzo::EmpiezaHoy(ZCFicha& ficha) const
{
    const ZCRegistro antes(*ficha.GetRegistro());
    const Lectura lectura;
    bool hecho = false;
    // Runs also when a calculation throws: unless all was done and read completely, the copy taken
    // at the start is put back.
    const auto acaba = qScopeGuard([&] {
        if (!hecho || !lectura.Completa())
            *ficha.GetRegistro() = antes;
    });
    for (const int i : m_campos)
        ficha.SetCampo(i, ficha.GetCalculador()->Calcular(antes.GetDiseno().GetCampo(i).contenidoInicial));
    hecho = true;
}
