#include "server/TablaComandos.h"

#include "server/ComandosSesion.h"

#include <QHash>

using C = ComandoServidor;

static const ComandoServidor comandos[] = {
    {GrupoRun, ComRun::Conectar, C::Nada, Atiende<ConectarRun>::Llama},
    {GrupoRun, ComRun::Desconectar, C::Run, Atiende<Desconectar>::Llama},
    {GrupoRun, ComRun::IsEngancheActivo, C::Run, Atiende<IsEngancheActivo>::Llama},
    {GrupoRun, ComRun::GetCurrentUser, C::Run, Atiende<GetCurrentUser>::Llama},

    {GrupoDev, ComDev::Conectar, C::Nada, Atiende<ConectarDesarrollo>::Llama},
    {GrupoDev, ComDev::ConectarForImport, C::Nada, Atiende<ConectarDesarrollo>::Llama},
    {GrupoDev, ComDev::ValidarEnganche, C::Desarrollo, Atiende<ValidarEnganche>::Llama},
    {GrupoDev, ComDev::Desconectar, C::Desarrollo, Atiende<Desconectar>::Llama},

    {GrupoAdmin, ComAdmin::Conectar, C::Nada, Atiende<ConectarAdmin>::Llama},
    {GrupoAdmin, ComAdmin::Desconectar, C::Sesion, Atiende<Desconectar>::Llama},
    {GrupoAdmin, ComAdmin::CheckUserPassword, C::Nada, Atiende<CheckUserPassword>::Llama},

    {GrupoDisco, ComDisco::Conectar, C::Nada, Atiende<ConectarDisco>::Llama},
    {GrupoDisco, ComDisco::Desconectar, C::Disco, Atiende<Desconectar>::Llama},

    {GrupoSys, ComSys::MultiOn, C::Sesion, Atiende<MultiOn>::Llama},
};

const ComandoServidor* GetComandoServidor(int grupo, int comando)
{
    static const QHash<int, const ComandoServidor*> tabla = [] {
        QHash<int, const ComandoServidor*> t;
        for (const ComandoServidor& c : comandos)
            t.insert(c.grupo << 8 | c.comando, &c);
        return t;
    }();
    return tabla.value(grupo << 8 | comando);
}
