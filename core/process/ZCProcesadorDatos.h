/*
 * Sits between a processor base and the concrete classes for a record, a list or no origin: it
 * inherits from Base and overrides its virtual calls with answers taken from one ZCDatosProceso.
 * As a template it gives the three bases the same code without changing what they derive from.
 * Transactions, baskets and the creation of other processors all lead to m_datos, while Hijo links
 * a new processor to the one that asked for it.
 */
#pragma once

#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCProcesadorSinOrigen.h"

class ZCDatosProceso;

/// What the processors of all three origins answer alike, whoever keeps their data.
template<class Base>
class ZCProcesadorDatos : public Base
{
public:
    ZCDatosProceso& GetDatos() const { return m_datos; }

    // The same object as GetDatos gives, for callers that know only the base class.
    ZCDatosProceso* GetDatosDelRun() override { return &m_datos; }
    ZCZatpBlockingSocket* GetZatpSocketEntretenedor() override;
    bool PuedeSalir(const QString& ruta = {}) const override;

    bool IniciarTransaccion(const QString& titulo) override;
    bool FinalizarTransaccion() override;
    bool AbortarTransaccion() override;

    void ClearCestaGlobal(const ZCIdentificadorRef&) override;
    void SetTabladirCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) override;
    ZCProcesadorLista* CrearSubProcesadorCestaGlobal(const ZCIdentificadorRef&) override;
    // The caller owns the copy and may change it without touching the basket.
    std::unique_ptr<ZCTabladir> CrearCopiaCestaGlobal(const ZCIdentificadorRef&) override;
    void AddTabladirCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) override;
    void AddDirCestaGlobal(const ZCIdentificadorRef&, zdir n) override;
    void QuitarTabladirDeCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) override;
    void QuitarDirDeCestaGlobal(const ZCIdentificadorRef&, zdir n) override;
    void CruzarTabladirConCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) override;
    int LocalizarDirEnCestaGlobal(const ZCIdentificadorRef&, zdir n) override;

    ZCFicha* CrearNuevaFichaMemoria(const QString& nombre, const ZCIdentificadorRef& tabla) override;
    ZCFicha* CrearCopiaFichaMemoria(const QString& nombre, const ZCFicha*) override;
    bool SetDatoGlobal(const ZCIdentificadorRef& variable, const ZCDato&) override;
    bool SetDatoGlobal(const ZCIdentificadorRef& variable, int indice, const ZCDato&) override;

    QString GetMotivoRechazo(ZCFicha&) const override;
    ZCDato CalcularFormula(const ZCFormula&) override;
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override;
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCFicha*) override;
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override;
    ZCProcesador* CrearProcesadorSinOrigen(const ZCMapObjeto*) override;
    ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCIdentificadorRef& tabla) override;
    ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCFicha*) override;
    ZCProcesadorLista* CrearSubProcesadorLista(const ZCIdentificadorRef& tabla) override;
    // Null if the table or the index is unknown or the search fails; otherwise the caller receives
    // the list and has to free it.
    ZCProcesadorLista* CargarLista(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& indice,
                                   const QList<ZCDato>& valores) override;
    ZCProcesadorLista* CargarListaIndiceComplejo(const ZCIdentificadorRef& indice,
                                                 const QList<ZCDato>& valores) override;

    ZCZintraRootObjectForScript* CrearRootForJavaScript() override;
    // Adds nothing to the engine here; a derived class with such objects has to override it.
    void ConectarObjetosFromPlanoToJavaScript(QScriptEngine&) override {}

protected:
    explicit ZCProcesadorDatos(ZCDatosProceso&);

    // Lets a null from a failed creation pass through, so that creators can be wrapped without a
    // test of their own.
    template<class P>
    P* Hijo(P* procesador)
    {
        if (procesador)
            procesador->SetProcesadorPadre(this);
        return procesador;
    }

private:
    // Not owned: it has to outlive the processors that refer to it.
    ZCDatosProceso& m_datos;
};

// Keeps other files from instantiating these themselves; the list must match the one at the end of
// the .cpp.
extern template class ZCProcesadorDatos<ZCProcesadorFicha>;
extern template class ZCProcesadorDatos<ZCProcesadorLista>;
extern template class ZCProcesadorDatos<ZCProcesadorSinOrigen>;
