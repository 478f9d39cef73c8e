#pragma once

#include "core/formula/ZCCalculador.h"

class ZCDllRun;

/// Formulas of a solution at work: they may call outside libraries and other servers. Client and server derive theirs.
class ZCCalculadorRun : public ZCCalculador
{
    Q_OBJECT
public:
    using ZCCalculador::ZCCalculador;

    bool RunFuncionDll(const ZCIdentificadorRef& libreria, const ZCIdentificadorPrimario& funcion,
                       const ZCDato* argumentos, int n, ZCDato& valor) override;
    bool RunFuncionRemota(const QList<ZCDato>& donde, const ZCIdentificadorPrimario& funcion,
                          const QList<ZCDato>& argumentos, ZCDato& valor) override;

private:
    // The library that was called last. Formulas call the same one for every record.
    QByteArray m_libreria;
    ZCDllRun* m_enlace = nullptr;
    unsigned int m_generacion = 0;
};
