#include "server/AportesDeRegistros.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/process/ZCDatosProceso.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/AvisoDeEspera.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QScopedValueRollback>

struct AportesDeRegistros::Tabla
{
    Tabla(ZCAccesoDatos& acceso, const ZCMapObjeto* tabla) : ficha(acceso, tabla) {}

    ZCServerFicha ficha;
    QVector<Sumando> sumandos;
};

AportesDeRegistros::AportesDeRegistros(ZCAccesoDatos& acceso, const QVector<Sumando>& sumandos) : m_acceso(acceso)
{
    for (const Sumando& sumando : sumandos) {
        if (!acceso.GetServidor().instancias.GetTabla(sumando.tabla)) // its records are in the memory of a client
            continue;
        std::unique_ptr<Tabla>& tabla = m_tablas[sumando.tabla];
        if (!tabla)
            tabla = std::make_unique<Tabla>(acceso, sumando.tabla);
        tabla->sumandos.append(sumando);
    }
}

AportesDeRegistros::~AportesDeRegistros() = default;

void AportesDeRegistros::SumaTodos()
{
    for (const auto& t : m_tablas) {
        Tabla& tabla = *t.second;
        AvisoDeEspera aviso(AvisoDeEspera::Totales, *m_acceso.GetServidor().instancias.GetTabla(t.first));
        m_acceso.Tabla(t.first).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(tabla.ficha, n, bytes);
            Suma(tabla, false);
            aviso.Sigue();
        });
    }
}

void AportesDeRegistros::Suma(const ZCMapObjeto* tabla, zdir n, const QByteArray& bytes, bool quita)
{
    const auto suya = m_tablas.find(tabla);
    if (suya == m_tablas.end() || !PonLeida(suya->second->ficha, n, bytes))
        return;
    Suma(*suya->second, quita);
}

void AportesDeRegistros::Suma(Tabla& tabla, bool quita)
{
    ZCCalculador* calculador = tabla.ficha.GetCalculador();
    const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
    for (const Sumando& sumando : qAsConst(tabla.sumandos)) {
        ZCDato dato;
        const auto calcula = [&](const ZCFormula& formula) {
            dato = calculador->Calcular(formula);
            if (calculador->GetUltimoError().isEmpty())
                return true;
            if (!m_fallidos.contains(sumando.componente))
                SendMensajeError(calculador->GetErrorDe(formula, sumando.componente));
            m_fallidos.insert(sumando.componente);
            return false;
        };
        const ZCFormula& condicion = GetCondicionComponenteActualizacion(sumando.componente);
        if ((!condicion.isEmpty() && (!calcula(condicion) || dato.GetValor().IsZero())) ||
            !calcula(GetFormulaValorComponenteActualizacion(sumando.componente)))
            continue;
        const bool pone = GetModoComponenteActualizacion(sumando.componente) == actValorAbsoluto;
        const ZCDecimal valor = dato.GetValor();
        const zdir maestro = !pone && valor.IsZero() ? 0 : GetMaestro(tabla.ficha, sumando);
        if (maestro && pone)
            m_puestos[sumando.total].insert(maestro, dato);
        if (!maestro || pone)
            continue;
        const ZCDisenoTabla::Puntero suyo = ZCDisenoTabla::De(sumando.total->GetObjetoPadre());
        const ZCDecimal aporte =
            GetAporte(suyo->GetCampo(suyo->PosicionCampo(sumando.total->GetIdentificador())), valor);
        ZCDecimal& suma = m_sumas[sumando.total][maestro];
        suma += quita ? -aporte : aporte;
    }
}

zdir AportesDeRegistros::GetMaestro(ZCServerFicha& ficha, const Sumando& sumando)
{
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    const int i = diseno.PosicionCampo(sumando.enlace->GetIdentificador());
    QByteArray clave, suya;
    ficha.GetRegistro()->GetCampoBuffer(i, clave);
    for (int padre : diseno.GetCampo(i).ascendientes) {
        ficha.GetRegistro()->GetCampoBuffer(padre, suya);
        clave += suya;
    }
    QHash<QByteArray, zdir>& conocidos = m_maestros[sumando.enlace];
    const auto conocido = conocidos.constFind(clave);
    if (conocido != conocidos.cend())
        return *conocido;
    const ZCFicha* maestro = ficha.TicarMaestro(sumando.enlace->GetIdentificador());
    return *conocidos.insert(clave, maestro ? maestro->GetRegistro()->GetDir() : 0);
}
