#include "core/values/Lectura.h"

#include <QCoreApplication>

Lectura::Notas& Lectura::DelHilo()
{
    static thread_local Notas notas;
    return notas;
}

Lectura::Lectura() : m_antes(DelHilo()) {}

bool Lectura::Completa() const { return DelHilo().sinLeer == m_antes.sinLeer; }
unsigned short Lectura::GetMotivo() const { return Completa() ? 0 : DelHilo().motivo; }
bool Lectura::FaltaServidor() const { return DelHilo().sinContestar != m_antes.sinContestar; }
bool Lectura::Abandonada() const { return DelHilo().abandonos != m_antes.abandonos; }

void Lectura::AnotaSinLeer(unsigned short codigo)
{
    ++DelHilo().sinLeer;
    DelHilo().motivo = codigo;
}

void Lectura::AnotaSinContestar() { ++DelHilo().sinContestar; }
void Lectura::AnotaAbandono() { ++DelHilo().abandonos; }

EntreSucesos::~EntreSucesos() { Lectura::DelHilo() = m_lectura.m_antes; }

void DejaPasarSucesos(QEventLoop::ProcessEventsFlags sucesos)
{
    const EntreSucesos otros;
    QCoreApplication::processEvents(sucesos);
}
