/*
 * Carries calls from formulas to outside libraries and to other servers. The library path keeps
 * the link of the last call, so repeated calls skip the lookup; the remote path keeps nothing
 * between calls.
 */
#include "core/process/ZCCalculadorRun.h"

#include "core/connectors/ZCGestorDllRun.h"
#include "core/protocol/RemotoRun.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

bool ZCCalculadorRun::RunFuncionDll(const ZCIdentificadorRef& libreria, const ZCIdentificadorPrimario& funcion,
                                    const ZCDato* argumentos, int n, ZCDato& valor)
{
    const ZCGestorDllRun* gestor = GetGestorRunDll();
    // The copy that is kept shares its bytes with the formula's: the same place is the same text.
    if (m_libreria.constData() != libreria.GetID().constData() || m_generacion != gestor->GetGeneracion()) {
        // The generation is stored with the link, so a change of it forces a new lookup even for
        // the same library. A null link is kept too, and answers false until the next lookup.
        m_libreria = libreria.GetID();
        m_generacion = gestor->GetGeneracion();
        m_enlace = gestor->GetDllRun(libreria);
    }
    return m_enlace && m_enlace->RunFuncion(funcion, argumentos, n, valor);
}

bool ZCCalculadorRun::RunFuncionRemota(const QList<ZCDato>& donde, const ZCIdentificadorPrimario& funcion,
                                       const QList<ZCDato>& argumentos, ZCDato& valor)
{
    // donde needs at least four entries, the second an identifier.
    unsigned short error = 0;
    return RemotoRunFuncionRemota(donde.at(0).GetTexto(), ZCIdentificadorPrimario(donde.at(1).GetTexto()), funcion,
                                  donde.at(2).GetTexto(), donde.at(3).GetTexto(), argumentos, valor, error, nullptr);
}

#include "moc_ZCCalculadorRun.cpp"
