#include "clientgui/forms/LoCalculado.h"

#include "core/records/ZCRegistro.h"

#include <QScopeGuard>

static QByteArray BytesDe(const QByteArray& bytes, const ZCRegistro& registro, int i)
{
    const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
    return bytes.mid(campo.posicion, campo.longitud);
}

/// The stored fields that differ, but for contents, which have marks of their own.
static QList<int> CamposDistintos(const QByteArray& antes, const ZCRegistro& registro)
{
    QList<int> distintos;
    for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        if (campo.longitud && !campo.EsObjeto() &&
            BytesDe(antes, registro, i) != BytesDe(registro.GetBuffer(), registro, i))
            distintos.append(i);
    }
    return distintos;
}

void LoCalculado::Olvida()
{
    m_avisos.clear();
    m_campos.clear();
}

void LoCalculado::Teclea(const QByteArray& antes, const ZCRegistro& registro)
{
    if (!m_campos.isEmpty())
        for (const int i : CamposDistintos(antes, registro))
            m_campos.remove(i);
}

LoCalculado::Escrito LoCalculado::GetAntes(int i, const QByteArray& antes, const ZCRegistro& registro) const
{
    return m_campos.value(i, {nullptr, BytesDe(antes, registro, i) != BytesDe(registro.GetOldBuffer(), registro, i)});
}

void LoCalculado::Anota(const QByteArray& antes, const ZCRegistro& registro, const Aviso& aviso)
{
    const QList<int> distintos = CamposDistintos(antes, registro);
    if (distintos.isEmpty() && aviso.signal != sgValueChanged)
        return;
    for (const int i : distintos)
        m_campos.insert(i, {aviso.editor, GetAntes(i, antes, registro).sobreLoTecleado});
    m_avisos.removeAll(aviso);
    m_avisos.append(aviso);
    if (registro.GetBuffer() == registro.GetOldBuffer()) // he has taken it back
        Olvida();
}

void LoCalculado::AnotaOtraVez(const QByteArray& antes, ZCRegistro& registro, QWidget* editor)
{
    for (const int i : CamposDistintos(antes, registro)) {
        const Escrito escrito = GetAntes(i, antes, registro);
        if (escrito.sobreLoTecleado && escrito.editor != editor)
            registro.SetCampoFromBuffer(i, BytesDe(antes, registro, i));
        else
            m_campos.insert(i, {editor, escrito.sobreLoTecleado});
    }
}

bool LoCalculado::Mezcla(ZCRegistro& registro, const std::function<void()>& mezcla) const
{
    const QByteArray calculado = registro.GetBuffer();
    Aparta(registro);
    const QByteArray tecleado = registro.GetBuffer();
    {
        const auto repon = qScopeGuard([&] {
            if (registro.GetBuffer() == tecleado)
                registro.SetBufferOnlyNew(calculado);
        });
        mezcla();
    }
    return registro.GetBuffer() != calculado;
}

void LoCalculado::Aparta(ZCRegistro& registro) const
{
    for (auto i = m_campos.cbegin(); i != m_campos.cend(); ++i)
        if (!i->sobreLoTecleado)
            registro.SetCampoFromBuffer(i.key(), BytesDe(registro.GetOldBuffer(), registro, i.key()));
}
